import { useEffect } from 'react';
import { clock, type TimerHandle } from '#app/platform';
import { createStorageKey, setStorageValue, whenStorageHydrated } from '#app/storage';
import {
  BASE_PRESET,
  BackgroundColorName,
  type CaptionStyle,
  FONT_OPACITIES,
  FontAlignment,
  FontBold,
  FontColorName,
  FontEdgeEffect,
  FontFamily,
  FontItalic,
  FontUnderline,
  fontSizeMap,
  Opacity,
  PresetName,
  presetMap,
  VerticalPosition,
} from '../store/caption-style';
import { useTheatreStoreApi } from '../store/context';
import type { TheatreStore } from '../store/store';

export const captionsEnabled = createStorageKey('captionsEnabled', false);
export const captionsPreset = createStorageKey<PresetName>('captionsPreset', BASE_PRESET);
// Parsed field by field, so that one damaged field doesn't lose the others.
export const captionsStyle = createStorageKey<CaptionStyle>('captionsStyle', presetMap[BASE_PRESET]);

/** The values that each member may have. A size has a range instead. */
const VALUES: Readonly<Record<Exclude<keyof CaptionStyle, 'fontSize'>, readonly unknown[]>> = {
  fontFamily: Object.values(FontFamily),
  fontColorName: Object.values(FontColorName),
  fontOpacity: FONT_OPACITIES,
  alignment: Object.values(FontAlignment),
  edge: Object.values(FontEdgeEffect),
  verticalPosition: Object.values(VerticalPosition),
  backgroundColorName: Object.values(BackgroundColorName),
  backgroundOpacity: Object.values(Opacity),
  windowColorName: Object.values(BackgroundColorName),
  windowOpacity: Object.values(Opacity),
  fontUnderline: Object.values(FontUnderline),
  fontBold: Object.values(FontBold),
  fontItalic: Object.values(FontItalic),
};

/** Coerces a stored style of any version: invalid fields fall back to the base preset. */
export function coerceStoredCaptionStyle(stored: unknown): CaptionStyle {
  const given = (stored ?? {}) as Record<string, unknown>;
  const usable = Object.entries(VALUES).filter(([member, values]) => values.includes(given[member]));
  const style: CaptionStyle = {
    ...presetMap[BASE_PRESET],
    ...Object.fromEntries(usable.map(([member]) => [member, given[member]])),
  };
  const { fontSize } = given;
  if (typeof fontSize !== 'number' || !Number.isFinite(fontSize)) return style;
  return { ...style, fontSize: Math.min(Math.max(fontSize, fontSizeMap.min), fontSizeMap.max) };
}

export const coerceStoredPreset = (stored: unknown): PresetName =>
  Object.values(PresetName).find((name) => name === stored) ?? BASE_PRESET;

/** Debounces storing: a slider passes through many sizes. */
const STYLE_SETTLE_MS = 200;

/** Loads the viewer's caption preferences into the theatre, and stores their changes. */
function keepCaptionPreferences(store: TheatreStore): () => void {
  let isRestored = false;
  let isStopped = false;
  let unwritten: { style: CaptionStyle; timer: TimerHandle } | null = null;

  function writeStyle(): void {
    if (!unwritten) return;
    clock().clearTimeout(unwritten.timer);
    setStorageValue(captionsStyle, unwritten.style);
    unwritten = null;
  }

  async function restore(): Promise<void> {
    const [enabled, preset, style] = await Promise.all([
      whenStorageHydrated(captionsEnabled),
      whenStorageHydrated(captionsPreset),
      whenStorageHydrated(captionsStyle),
    ]);
    if (isStopped) return;
    store.getState().restoreCaptionPreferences({
      enabled,
      preset: coerceStoredPreset(preset),
      style: coerceStoredCaptionStyle(style),
    });
    isRestored = true;
  }
  void restore();

  const unsubscribe = store.subscribe((state, previous) => {
    if (!isRestored) return;
    if (state.captionsEnabled !== previous.captionsEnabled)
      setStorageValue(captionsEnabled, state.captionsEnabled);
    if (state.captionPreset !== previous.captionPreset) setStorageValue(captionsPreset, state.captionPreset);
    if (state.captionStyle !== previous.captionStyle) {
      if (unwritten) clock().clearTimeout(unwritten.timer);
      unwritten = { style: state.captionStyle, timer: clock().setTimeout(writeStyle, STYLE_SETTLE_MS) };
    }
  });
  return () => {
    isStopped = true;
    unsubscribe();
    writeStyle();
  };
}

/** Keeps the theatre's captions as the viewer prefers them. */
export function useCaptionPreferences(): void {
  const store = useTheatreStoreApi();
  useEffect(() => keepCaptionPreferences(store), [store]);
}
