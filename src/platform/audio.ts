/** A new audio context, or null where the device has none or refuses one. */
export function createAudioContext(): AudioContext | null {
  try {
    const scope = globalThis as {
      AudioContext?: typeof AudioContext;
      webkitAudioContext?: typeof AudioContext;
    };
    const Context = scope.AudioContext ?? scope.webkitAudioContext;
    return Context ? new Context() : null;
  } catch {
    return null;
  }
}

/** Browsers keep a context silent until the first touch; a refusal is no error. */
export function resumeAudio(context: AudioContext): void {
  if (context.state !== "running") context.resume().catch(() => undefined);
}

export function suspendAudio(context: AudioContext): void {
  if (context.state === "running") context.suspend().catch(() => undefined);
}
