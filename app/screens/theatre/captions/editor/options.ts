/*
 * Computes, once at import, the choices that the editor's pickers offer and the resolved styles
 * that sample tiles draw. The lists derive from the session's enums and presets, so a value added
 * there turns up here.
 */
import {
  BackgroundColorName,
  type CaptionStyle,
  FILL_OPACITIES,
  FONT_OPACITIES,
  FontAlignment,
  FontColorName,
  FontEdgeEffect,
  FontFamily,
  PresetName,
  presetMap,
  type ResolvedCaptionStyle,
  resolveCaptionStyle,
  VerticalPosition,
} from '#app/theatre-session';

/**
 * Ties the value's type to the field, so a font size can't be stored under `alignment`.
 */
export type SetCaptionProperty = <Field extends keyof CaptionStyle>(
  field: Field,
  value: CaptionStyle[Field],
) => void;

export const ALIGNMENT_OPTIONS = Object.values(FontAlignment);
export const POSITION_OPTIONS = Object.values(VerticalPosition);
export const EDGE_OPTIONS = Object.values(FontEdgeEffect);
export const FONT_FAMILY_OPTIONS = Object.values(FontFamily);
export const FONT_COLOR_OPTIONS = Object.values(FontColorName);
export const FONT_OPACITY_OPTIONS = [...FONT_OPACITIES];
export const FILL_OPACITY_OPTIONS = [...FILL_OPACITIES];
export const PRESET_ORDER = Object.keys(presetMap) as PresetName[];

/**
 * Resolves each key's style up front. Tiles share the results across renders, so nobody may change
 * them in place.
 */
function resolveEach<Key extends string>(keys: readonly Key[], styleOf: (key: Key) => CaptionStyle) {
  const entries = keys.map((key) => [key, resolveCaptionStyle(styleOf(key))]);
  return Object.fromEntries(entries) as Record<Key, ResolvedCaptionStyle>;
}

export const RESOLVED_PRESETS = resolveEach(PRESET_ORDER, (name) => presetMap[name]);

/** Previews of the edge styles, on light grey: there both the white text and its dark edge show. */
export const RESOLVED_EDGE_PREVIEWS = resolveEach(EDGE_OPTIONS, (edge) => ({
  ...presetMap[PresetName.WhiteOnBlack],
  backgroundColorName: BackgroundColorName.LightGray,
  fontSize: 16,
  edge,
}));
