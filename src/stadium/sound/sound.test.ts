import { afterEach, expect, test, vi } from "vitest";
import { CrowdSound } from "./sound.ts";

/** Counts the swells and whistles that a crowd plays; every node is the same silent thing. */
function listen(): { crowd: CrowdSound; ctx: { currentTime: number; state: string }; played: () => number } {
  let started = 0;
  const node: object = new Proxy(class {}, {
    get: (_, key) => (key === "start" ? () => void started++ : key === "stop" ? () => undefined : node),
    apply: () => node,
    construct: () => node,
  });
  const ctx = Object.assign(Object.create(null), {
    currentTime: 10,
    state: "running",
    sampleRate: 100,
    createBuffer: () => ({ getChannelData: () => new Float32Array(10_000) }),
    suspend: async () => undefined,
  });
  vi.stubGlobal("AudioContext", new Proxy(class {}, { construct: () => ctx }));
  for (const name of [
    "AudioBufferSource",
    "BiquadFilter",
    "ChannelMerger",
    "DynamicsCompressor",
    "Gain",
    "Oscillator",
    "StereoPanner",
  ]) {
    vi.stubGlobal(`${name}Node`, node);
  }
  const crowd = new CrowdSound();
  crowd.unlock();
  crowd.setActive(true);
  started = 0;
  const played = () => {
    const count = started;
    started = 0;
    return count;
  };
  return { crowd, ctx, played };
}

afterEach(() => vi.unstubAllGlobals());

test("without audio nothing sounds and nothing fails", () => {
  const crowd = new CrowdSound();
  crowd.unlock();
  crowd.setAtmosphere(1, 1);
  crowd.setActive(true);
  crowd.mute(true);
  crowd.goal(true, false);
});

test("the same sound does not pile up on itself", () => {
  const { crowd, ctx, played } = listen();
  crowd.goal(true, false);
  expect(played()).toBe(2);
  crowd.whistle("short");
  expect(played()).toBe(2);
  ctx.currentTime += 0.5;
  crowd.goal(false, false);
  crowd.whistle("short");
  expect(played()).toBe(0);
  ctx.currentTime += 0.5;
  crowd.whistle("short");
  expect(played()).toBe(2);
  ctx.currentTime += 1;
  crowd.goal(false, true);
  expect(played()).toBe(2);
});

test("no event sounds while the match rests, the sound is off or the device holds it back", () => {
  const { crowd, ctx, played } = listen();
  crowd.setActive(false);
  crowd.boo();
  crowd.setActive(true);
  crowd.mute(true);
  crowd.boo();
  crowd.mute(false);
  ctx.state = "suspended";
  Object.assign(ctx, { resume: async () => undefined });
  crowd.boo();
  expect(played()).toBe(0);
  ctx.state = "running";
  crowd.boo();
  expect(played()).toBe(1);
});
