/** In the head of a screen on which something is happening now. */
export const onAirTag = (text: string): string => `<span class="tag on-air">${text}</span>`;
