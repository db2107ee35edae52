/*
 * Tests CrowdSound against a fake audio context that makes no sound and records only node starts
 * and slow gain changes. listen() installs the fakes, starts an active crowd and returns readers
 * that empty their record at each call, so every reading covers just what happened since the last.
 * Time stands still unless a test moves currentTime.
 */
import { afterEach, expect, test, vi } from "vitest";
import { CrowdSound } from "./sound.ts";

interface Listener {
  crowd: CrowdSound;
  ctx: { currentTime: number; state: string };
  /** swells and whistles since the last call */
  played: () => number;
  /** loudness and time constant of each slow change since the last call */
  changes: () => number[][];
}

/** Every node is the same silent thing. */
function listen(): Listener {
  let started = 0;
  let heading: number[][] = [];
  const head = (value: number, _: number, timeConstant: number) => void heading.push([value, timeConstant]);
  const node: object = new Proxy(class {}, {
    // Any other property is the node itself, and calling it gives the node again, so chains like
    // connect(a).connect(b) run to any length.
    get: (_, key) =>
      ({ start: () => void started++, stop: () => undefined, setTargetAtTime: head })[key as string] ?? node,
    apply: () => node,
    construct: () => node,
  });
  const ctx = Object.assign(Object.create(null), {
    currentTime: 10,
    state: "running",
    sampleRate: 100,
    // The noise filter starts 8192 samples before the end, so a buffer shorter than that would
    // give it a negative index.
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
  // Building the steady crowd has already started seven nodes, which are not events.
  started = 0;
  const played = () => {
    const count = started;
    started = 0;
    return count;
  };
  const changes = () => {
    const done = heading;
    heading = [];
    return done;
  };
  changes();
  return { crowd, ctx, played, changes };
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
  // One second after the first whistle, past its gap of 0.8. The refused one at 0.5 did not
  // restart the wait.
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
  // Plays with no time passed, because the refused calls were never noted as played.
  crowd.boo();
  expect(played()).toBe(1);
});

test("a goal moves the steady crowd for seconds, and what matters less does not end that", () => {
  const { crowd, ctx, changes } = listen();
  crowd.goal(true, false);
  const [joy, calm] = changes();
  expect(joy![0]).toBeGreaterThan(3);
  expect(calm![0]).toBe(1);
  ctx.currentTime += 4;
  crowd.boo();
  // The goal's mood holds for 7 seconds and weighs |ln 4| = 1.39 against the boo's |ln 1.8| =
  // 0.59, so the boo leaves the steady crowd alone.
  expect(changes()).toEqual([]);
  ctx.currentTime += 10;
  crowd.goal(false, false);
  expect(changes()[0]![0]).toBeLessThan(0.5);
});

test("at a break the crowd fades more slowly than when the match is paused", () => {
  const { crowd, changes } = listen();
  const fade = () => changes().map(([, timeConstant]) => timeConstant!);
  crowd.setActive(false, true);
  const [atBreak] = fade();
  // Not a repeat of the call above: the fading flag differs, so the gains are set again, the bed
  // with 0.6 instead of 1.8.
  crowd.setActive(false);
  const [paused] = fade();
  expect(atBreak! / paused!).toBeGreaterThan(2);
});
