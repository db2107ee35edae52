import { clamp } from "../../model/clamp.ts";
import { readSetting, writeSetting } from "../../model/settings.ts";
import { createAudioContext, resumeAudio, suspendAudio } from "../../platform/audio.ts";
import { after, cancelTimer, onVisibilityChange, type Timer } from "../../platform/page.ts";
import { makePinkNoise } from "./pink_noise.ts";

const settingKey = "marvane.sound";

export const isSoundOn = (): boolean => readSetting(settingKey) !== "0";

/** Vibration follows the same setting. */
export function setSoundOn(on: boolean): void {
  writeSetting(settingKey, on ? "1" : "0");
  soundEngine.mute(!on);
}

type WhistleKind = "short" | "long" | "half" | "full";

/** When each blast begins and how long it is, in seconds. */
const whistleBlasts: Record<WhistleKind, readonly (readonly [at: number, length: number])[]> = {
  short: [[0, 0.22]],
  long: [[0, 0.75]],
  half: [
    [0, 0.3],
    [0.45, 0.85],
  ],
  full: [
    [0, 0.3],
    [0.45, 0.3],
    [0.9, 1.1],
  ],
};

const masterLevel = 0.8;
/** Exponential ramps cannot begin or end at nothing. */
const silence = 0.0001;
/** Seconds after which the device may rest: by then the longest roar has died away. */
const restAfter = 8;
/** Time constant in seconds: after six of them next to nothing is left. */
const leaving = 1.8;

/** What the steady crowd is made of. */
interface CrowdNodes {
  ctx: AudioContext;
  master: GainNode;
  /** between crowd and master: what the match does to them */
  mood: GainNode;
  bed: GainNode;
  chant: GainNode;
  noise: AudioBuffer;
}

/** One swell of the crowd: seconds, hertz, and where it comes from (-1 left, 1 right). */
interface Burst {
  peak: number;
  attack: number;
  hold: number;
  release: number;
  from: number;
  to: number;
  quality?: number;
  pan?: number;
}

/** What a moment does to the steady crowd: its loudness against the usual, then seconds. */
interface Mood {
  loudness: number;
  /** time constants, of the way there and of the way back */
  rise: number;
  settle: number;
  hold: number;
}

const joy: Mood = { loudness: 4, rise: 0.4, hold: 7, settle: 5 };
const gloom: Mood = { loudness: 0.4, rise: 0.5, hold: 6, settle: 5 };
const anger: Mood = { loudness: 1.8, rise: 0.4, hold: 1.5, settle: 2.5 };
const thrill = (size: number): Mood => ({ loudness: 1 + 2 * size, rise: 0.2, hold: 1, settle: 2 });

/** The stadium's sound, made of noise. Silent until the first touch lets the browser play it. */
export class CrowdSound {
  private nodes: CrowdNodes | null = null;
  /** loudness of the occasion */
  private level = 0.12;
  private active = false;
  /** the crowd is leaving, not switched off */
  private fading = false;
  private mood = { strength: 0, until: 0 };
  private muted = false;
  /** when each sound was last played, on the audio clock */
  private readonly last = new Map<string, number>();
  private rest: Timer | null = null;

  /** Call it at every touch: a browser plays nothing before the first, and a resting device wakes in time. */
  unlock(): void {
    if (this.nodes) {
      this.wake(this.nodes.ctx);
      return;
    }
    const ctx = createAudioContext();
    if (!ctx) return;
    this.nodes = buildCrowd(ctx, this.muted ? 0 : masterLevel);
    // A hidden page gets no frames, so nobody else would silence it
    onVisibilityChange((visible) => (visible ? this.wake(ctx) : suspendAudio(ctx)));
    this.apply();
  }

  mute(muted: boolean): void {
    this.muted = muted;
    if (!this.nodes) return;
    const { ctx, master } = this.nodes;
    approach(ctx, master.gain, muted ? 0 : masterLevel, 0.1);
    this.wake(ctx);
  }

  setAtmosphere(heat: number, fill: number): void {
    this.level = 0.05 + 0.2 * clamp(fill, 0, 1) * (0.55 + 0.45 * clamp(heat, 0, 1));
    this.apply();
  }

  /** At a break the crowd fades over some seconds. */
  setActive(active: boolean, fading = false): void {
    if (active === this.active && fading === this.fading) return;
    this.active = active;
    this.fading = fading;
    this.apply();
  }

  goal(homeScored: boolean, neutral: boolean): void {
    if (!this.ready("goal", 2)) return;
    const peak = 0.35 + 2.2 * this.level;
    this.feel(homeScored || neutral ? joy : gloom);
    if (homeScored || neutral) {
      this.burst({ peak, attack: 0.18, hold: 1.8, release: 3.6, from: 700, to: 2400, quality: 0.5 });
      this.burst({
        peak: peak / 2,
        attack: 0.3,
        hold: 1.2,
        release: 3,
        from: 1400,
        to: 3200,
        quality: 1.2,
        pan: 0.3,
      });
    } else {
      // a groan all round, loud enough to be heard while the steady crowd falls silent, and the few who came with the
      // other side
      this.burst({
        peak: 1.3 * peak,
        attack: 0.25,
        hold: 0.7,
        release: 2.6,
        from: 900,
        to: 380,
        quality: 1.4,
      });
      this.burst({
        peak: 0.25 * peak,
        attack: 0.2,
        hold: 1.4,
        release: 2.5,
        from: 900,
        to: 2200,
        quality: 0.9,
        pan: -0.7,
      });
    }
  }

  /** The better the chance, the louder. */
  ooh(chance: number): void {
    if (!this.ready("ooh", 1.5)) return;
    const size = clamp(2.5 * chance, 0.3, 1);
    const peak = (0.12 + 1.4 * this.level) * size;
    this.feel(thrill(size));
    this.burst({ peak, attack: 0.35, hold: 0.25, release: 1.1, from: 520, to: 980, quality: 1.6 });
  }

  boo(): void {
    if (!this.ready("boo", 3)) return;
    const peak = 0.1 + 1.2 * this.level;
    this.feel(anger);
    this.burst({ peak, attack: 0.4, hold: 0.8, release: 1.2, from: 260, to: 320, quality: 2.2 });
  }

  whistle(kind: WhistleKind): void {
    if (!this.ready(`wh-${kind}`, kind === "short" ? 0.8 : 2)) return;
    const { ctx, master } = this.nodes!;
    for (const [at, length] of whistleBlasts[kind]) blowWhistle(ctx, master, ctx.currentTime + at, length);
  }

  /** Whether a sound may play now; the same one not again within so many seconds. */
  private ready(key: string, gap: number): boolean {
    if (!this.nodes || !this.active || this.muted || this.nodes.ctx.state !== "running") return false;
    const { currentTime } = this.nodes.ctx;
    if (currentTime - (this.last.get(key) ?? -9) < gap) return false;
    this.last.set(key, currentTime);
    return true;
  }

  /** A weaker feeling waits until a stronger one has had its time. */
  private feel({ loudness, rise, hold, settle }: Mood): void {
    const { ctx, mood } = this.nodes!;
    const now = ctx.currentTime;
    const strength = Math.abs(Math.log(loudness));
    if (now < this.mood.until && strength < this.mood.strength) return;
    this.mood = { strength, until: now + hold };
    mood.gain.cancelScheduledValues(now);
    mood.gain.setTargetAtTime(loudness, now, rise);
    mood.gain.setTargetAtTime(1, now + hold, settle);
  }

  private burst({ peak, attack, hold, release, from, to, quality = 0.7, pan = 0 }: Burst): void {
    const { ctx, master, noise } = this.nodes!;
    const start = ctx.currentTime;
    const full = start + attack;
    const fading = full + hold;
    const end = fading + release;

    const source = new AudioBufferSourceNode(ctx, { buffer: noise, loop: true });
    const tone = new BiquadFilterNode(ctx, { type: "bandpass", frequency: from, Q: quality });
    tone.frequency.setValueAtTime(from, start);
    tone.frequency.linearRampToValueAtTime(to, fading);
    tone.frequency.linearRampToValueAtTime(0.8 * from, end);
    const swell = new GainNode(ctx, { gain: silence });
    swell.gain.setValueAtTime(silence, start);
    swell.gain.exponentialRampToValueAtTime(peak, full);
    swell.gain.setValueAtTime(peak, fading);
    swell.gain.exponentialRampToValueAtTime(silence, end);
    source.connect(tone).connect(swell).connect(new StereoPannerNode(ctx, { pan })).connect(master);
    source.start(start, 3 * Math.random());
    source.stop(end + 0.1);
  }

  private apply(): void {
    if (!this.nodes) return;
    const { ctx, bed, chant } = this.nodes;
    const fade = this.fading ? leaving : undefined;
    approach(ctx, bed.gain, this.active ? this.level : 0, fade ?? 0.6);
    approach(ctx, chant.gain, this.active ? 0.35 * this.level : 0, fade ?? 1.2);
    this.wake(ctx);
  }

  /** With nothing to play the device may rest again soon. */
  private wake(ctx: AudioContext): void {
    resumeAudio(ctx);
    cancelTimer(this.rest);
    this.rest = this.active && !this.muted ? null : after(1000 * restAfter, () => suspendAudio(ctx));
  }
}

/** The page's one crowd. */
export const soundEngine = new CrowdSound();

export function initSound(): void {
  soundEngine.mute(!isSoundOn());
}

/** Seconds; a shorter loop would be heard as a beat. */
const noiseLength = 12;

function buildCrowd(ctx: AudioContext, level: number): CrowdNodes {
  const master = new GainNode(ctx, { gain: level });
  master.connect(new DynamicsCompressorNode(ctx, { threshold: -14, ratio: 6 })).connect(ctx.destination);
  const noise = makePinkNoise(ctx, noiseLength);
  // Each voice runs through the noise at its own pace, and that wanders, so that nothing is heard to come again
  const pace = new GainNode(ctx, { gain: 0.02 });
  const wander = new OscillatorNode(ctx, { frequency: 0.037 });
  wander.connect(pace);
  wander.start();
  const voice = (playbackRate: number, from = 0) => {
    const source = new AudioBufferSourceNode(ctx, { buffer: noise, loop: true, playbackRate });
    pace.connect(source.playbackRate);
    source.start(0, from);
    return source;
  };
  const band = (frequency: number, Q: number) =>
    new BiquadFilterNode(ctx, { type: "bandpass", frequency, Q });

  const mood = new GainNode(ctx);
  mood.connect(master);

  // The steady crowd, one voice for each ear. Its loudness wanders with the same noise, far too slow to be heard itself
  const bed = new GainNode(ctx, { gain: 0 });
  const ears = new ChannelMergerNode(ctx, { numberOfInputs: 2 });
  voice(1).connect(band(420, 0.5)).connect(ears, 0, 0);
  voice(0.94, 5).connect(band(480, 0.5)).connect(ears, 0, 1);
  const murmur = new GainNode(ctx);
  const slow = new AudioBufferSourceNode(ctx, { buffer: noise, loop: true, playbackRate: 0.0005 });
  slow.start(0, 1);
  slow.connect(new GainNode(ctx, { gain: 0.8 })).connect(murmur.gain);
  ears
    .connect(new BiquadFilterNode(ctx, { type: "lowpass", frequency: 900, Q: 0.4 }))
    .connect(murmur)
    .connect(bed)
    .connect(mood);

  // A chant that rises and falls, not quite in time
  const chant = new GainNode(ctx, { gain: 0 });
  const swell = new GainNode(ctx, { gain: 0.5 });
  const tide = new OscillatorNode(ctx, { frequency: 0.23 });
  tide.connect(new GainNode(ctx, { gain: 0.5 })).connect(swell.gain);
  const drift = new OscillatorNode(ctx, { frequency: 0.031 });
  drift.connect(new GainNode(ctx, { gain: 0.08 })).connect(tide.frequency);
  voice(1.05, 8).connect(band(1050, 1.6)).connect(swell).connect(chant).connect(mood);

  tide.start();
  drift.start();
  return { ctx, master, mood, bed, chant, noise };
}

/** Moves there smoothly; the time constant is in seconds. */
function approach(ctx: AudioContext, gain: AudioParam, value: number, timeConstant: number): void {
  gain.setTargetAtTime(value, ctx.currentTime, timeConstant);
}

function blowWhistle(ctx: AudioContext, output: AudioNode, start: number, length: number): void {
  const end = start + length;
  const tone = new OscillatorNode(ctx, { type: "triangle", frequency: 2850 });
  tone.frequency.setValueAtTime(2850, start);
  tone.frequency.linearRampToValueAtTime(2980, start + 0.05);
  // the pea
  const trill = new GainNode(ctx, { gain: 0.55 });
  const pea = new OscillatorNode(ctx, { frequency: 26 });
  pea.connect(new GainNode(ctx, { gain: 0.45 })).connect(trill.gain);
  const breath = new GainNode(ctx, { gain: silence });
  breath.gain.setValueAtTime(silence, start);
  breath.gain.exponentialRampToValueAtTime(0.16, start + 0.02);
  breath.gain.setValueAtTime(0.16, end - 0.05);
  breath.gain.exponentialRampToValueAtTime(silence, end);
  tone.connect(trill).connect(breath).connect(output);
  for (const oscillator of [tone, pea]) {
    oscillator.start(start);
    oscillator.stop(end + 0.05);
  }
}
