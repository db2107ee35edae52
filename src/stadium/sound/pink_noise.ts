/** Samples to a second: a crowd has no treble, and the first touch must not wait. */
const rate = 24_000;
/** Samples after which the filter has forgotten what came before. */
const memory = 8192;

/** Noise as a crowd at a distance has it, the deeper the louder (Paul Kellet's filter). It can be looped unheard. */
export function makePinkNoise(ctx: BaseAudioContext, seconds: number): AudioBuffer {
  const buffer = ctx.createBuffer(1, Math.floor(rate * seconds), rate);
  const samples = buffer.getChannelData(0);
  const { length } = samples;
  for (let i = 0; i < length; i++) samples[i] = 2 * Math.random() - 1;
  let b0 = 0;
  let b1 = 0;
  let b2 = 0;
  let b3 = 0;
  let b4 = 0;
  let b5 = 0;
  let b6 = 0;
  // The end is heard before the beginning, as it will be in a loop
  for (let i = -memory; i < length; i++) {
    const white = samples[i < 0 ? i + length : i]!;
    b0 = 0.99886 * b0 + 0.0555179 * white;
    b1 = 0.99332 * b1 + 0.0750759 * white;
    b2 = 0.969 * b2 + 0.153852 * white;
    b3 = 0.8665 * b3 + 0.3104856 * white;
    b4 = 0.55 * b4 + 0.5329522 * white;
    b5 = -0.7616 * b5 - 0.016898 * white;
    if (i >= 0) samples[i] = 0.11 * (b0 + b1 + b2 + b3 + b4 + b5 + b6 + 0.5362 * white);
    b6 = 0.115926 * white;
  }
  return buffer;
}
