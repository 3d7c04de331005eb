import { type ChatOverlayOpacity, oneChatOverlayOpacity } from '#app/settings';
import { useStorage } from '#app/storage';

export interface OneChatOverlayColors {
  collapsedChatBackgroundColor: string;
  expandedChatBackgroundColor: string;
  buttonBackgroundColor: string;
}

const black = (alpha: number) => `rgba(0, 0, 0, ${alpha})`;

const colorsOf = (collapsedAlpha: number, buttonAlpha: number): OneChatOverlayColors => ({
  collapsedChatBackgroundColor: black(collapsedAlpha),
  expandedChatBackgroundColor: black(0.7),
  buttonBackgroundColor: black(buttonAlpha),
});

const PRESETS: Record<ChatOverlayOpacity, OneChatOverlayColors> = {
  default: colorsOf(0.16, 0.5),
  lighter: colorsOf(0.16, 0.28),
  darker: colorsOf(0.28, 0.6),
  seventy: colorsOf(0.7, 0.7),
  // The stored name says 85 %; the preset is 75 % on purpose.
  eightyFive: colorsOf(0.75, 0.75),
};

export const resolveOneChatOverlayColors = (preset: ChatOverlayOpacity): OneChatOverlayColors =>
  PRESETS[preset];

/** The colours of the preset chosen in the playback settings. Storage turns an unknown preset into "default". */
export const useOneChatOverlayOpacity = (): OneChatOverlayColors =>
  resolveOneChatOverlayColors(useStorage(oneChatOverlayOpacity).value);
