import { BASE_PRESET, type CaptionStyle, type PresetName, presetMap } from './caption-style';
import type { Change } from './change';

export interface CaptionFacts {
  captionsEnabled: boolean;
  captionPreset: PresetName;
  captionStyle: CaptionStyle;
  /** The lines of the current caption; null without one. */
  captionCue: readonly string[] | null;
  /** A number that rises with each new cue, even one with the same text. */
  captionCueSeq: number;
  /** Whether the stream has sent captions. */
  captionsAvailable: boolean;
}

export const INITIAL_CAPTIONS: CaptionFacts = {
  captionsEnabled: false,
  captionPreset: BASE_PRESET,
  captionStyle: presetMap[BASE_PRESET],
  captionCue: null,
  captionCueSeq: 0,
  captionsAvailable: false,
};

export const captionActions = (change: Change<CaptionFacts>, get: () => CaptionFacts) => ({
  setCaptionsEnabled: (captionsEnabled: boolean) => change({ captionsEnabled }),
  /** Selects a preset and applies its whole style. */
  setCaptionPreset: (captionPreset: PresetName) =>
    change({ captionPreset, captionStyle: presetMap[captionPreset] }),
  setCaptionStyle: (captionStyle: CaptionStyle) => change({ captionStyle }),
  setCaptionCue: (captionCue: CaptionFacts['captionCue']) =>
    change({ captionCue, captionCueSeq: get().captionCueSeq + 1 }),
  /** Call after a seek, which ends the current cue. */
  noteCaptionSeek: () => change({ captionCue: null }),
  setCaptionsAvailable: (captionsAvailable: boolean) => change({ captionsAvailable }),
  restoreCaptionPreferences: ({
    enabled,
    preset,
    style,
  }: {
    enabled: boolean;
    preset: PresetName;
    style: CaptionStyle;
  }) => change({ captionsEnabled: enabled, captionPreset: preset, captionStyle: style }),
});
