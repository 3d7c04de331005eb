export {
  BackgroundColorName,
  type CaptionStyle,
  FILL_OPACITIES,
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
  validBackgroundColors,
} from '../store/caption-style';
export { CaptionBridge } from './bridge';
export {
  captionsEnabled,
  captionsPreset,
  captionsStyle,
  coerceStoredCaptionStyle,
  coerceStoredPreset,
  useCaptionPreferences,
} from './preferences';
export { type ResolvedCaptionStyle, resolveCaptionStyle, resolveSwatchColor } from './resolve-style';
