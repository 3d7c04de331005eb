/** A stream's captions as the stand-in sends them: cues of one length that repeat along the timeline. */
export interface CaptionLoop {
  cueSeconds: number;
  cues: readonly string[];
}

export const parseCaptionLoop = (sessionValue: string): CaptionLoop =>
  JSON.parse(decodeURIComponent(sessionValue));

/** Returns a function to call with each position. It emits a cue as plain text when the cue changes. */
export function createCaptionCues(emit: (text: string) => void) {
  let emitted: number | null = null;
  return ({ cueSeconds, cues }: CaptionLoop, position: number): void => {
    const index = Math.floor(position / cueSeconds);
    if (index === emitted) return;
    emitted = index;
    emit(cues[index % cues.length] ?? '');
  };
}
