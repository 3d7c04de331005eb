/*
 * Holds the translatable texts of the caption editor. `messages` is keyed by plain names for
 * titles and row labels, while the other maps are keyed by the values of the theatre session's
 * enums. A picker can therefore turn the value it holds into a label by a plain lookup, and passes
 * the result to `formatMessage`. The order of entries has no effect on the screen, as the pickers
 * take their order from the lists in `./options`.
 */
import { defineMessages } from '#app/components';
import {
  BackgroundColorName,
  FontAlignment,
  FontEdgeEffect,
  FontFamily,
  Opacity,
  PresetName,
  VerticalPosition,
} from '#app/theatre-session';

/**
 * The keys `text`, `effects`, `background` and `window` are also the tab keys in `TABS`: StyleTabs
 * reads `messages[key]` for the label of each tab, so a key renamed here has to be renamed there
 * too. `color` and `opacity` are shared by the text tab and both fill tabs, so a new wording shows
 * in all three.
 */
export const messages = defineMessages({
  title: { id: 'CaptionSettings.title', defaultMessage: 'Caption Settings' },
  enabled: { id: 'CaptionSettings.enabled', defaultMessage: 'Show Captions' },
  noneYet: { id: 'CaptionSettings.noneYet', defaultMessage: 'This stream has not sent any captions yet.' },
  sample: { id: 'CaptionSettings.sample', defaultMessage: 'Captions will look like this' },
  presets: { id: 'CaptionSettings.presets', defaultMessage: 'Presets' },
  text: { id: 'CaptionSettings.text', defaultMessage: 'Text' },
  effects: { id: 'CaptionSettings.effects', defaultMessage: 'Effects' },
  background: { id: 'CaptionSettings.background', defaultMessage: 'Background' },
  // The box behind the captions.
  window: { id: 'CaptionSettings.window', defaultMessage: 'Window' },
  textSize: { id: 'CaptionSettings.textSize', defaultMessage: 'Text size' },
  font: { id: 'CaptionSettings.font', defaultMessage: 'Font' },
  alignment: { id: 'CaptionSettings.alignment', defaultMessage: 'Alignment' },
  position: { id: 'CaptionSettings.position', defaultMessage: 'Position' },
  edge: { id: 'CaptionSettings.edge', defaultMessage: 'Edge' },
  bold: { id: 'CaptionSettings.bold', defaultMessage: 'Bold' },
  italic: { id: 'CaptionSettings.italic', defaultMessage: 'Italic' },
  underline: { id: 'CaptionSettings.underline', defaultMessage: 'Underline' },
  color: { id: 'CaptionSettings.color', defaultMessage: 'Color' },
  opacity: { id: 'CaptionSettings.opacity', defaultMessage: 'Opacity' },
});

/** The names of all caption colours. The text colours are a subset of the background colours. */
export const colorLabels = defineMessages({
  [BackgroundColorName.Transparent]: {
    id: 'CaptionSettings.colorTransparent',
    defaultMessage: 'Transparent',
  },
  [BackgroundColorName.Black]: { id: 'CaptionSettings.colorBlack', defaultMessage: 'Black' },
  [BackgroundColorName.White]: { id: 'CaptionSettings.colorWhite', defaultMessage: 'White' },
  [BackgroundColorName.Yellow]: { id: 'CaptionSettings.colorYellow', defaultMessage: 'Yellow' },
  [BackgroundColorName.Green]: { id: 'CaptionSettings.colorGreen', defaultMessage: 'Green' },
  [BackgroundColorName.Cyan]: { id: 'CaptionSettings.colorCyan', defaultMessage: 'Cyan' },
  [BackgroundColorName.Blue]: { id: 'CaptionSettings.colorBlue', defaultMessage: 'Blue' },
  [BackgroundColorName.Magenta]: { id: 'CaptionSettings.colorMagenta', defaultMessage: 'Magenta' },
  [BackgroundColorName.Red]: { id: 'CaptionSettings.colorRed', defaultMessage: 'Red' },
  [BackgroundColorName.LightGray]: { id: 'CaptionSettings.colorLightGray', defaultMessage: 'Light gray' },
});

/**
 * `EDGE_OPTIONS` lists every value of `FontEdgeEffect`, so an edge added to the enum becomes an
 * option by itself and needs an entry here to have a name.
 */
export const edgeLabels = defineMessages({
  [FontEdgeEffect.None]: { id: 'CaptionSettings.edgeNone', defaultMessage: 'No edge' },
  // The look of the letters.
  [FontEdgeEffect.Raised]: { id: 'CaptionSettings.edgeRaised', defaultMessage: 'Raised' },
  [FontEdgeEffect.Drop]: { id: 'CaptionSettings.edgeDrop', defaultMessage: 'Drop shadow' },
  // The look of the letters: pressed in.
  [FontEdgeEffect.Depressed]: { id: 'CaptionSettings.edgeDepressed', defaultMessage: 'Depressed' },
  [FontEdgeEffect.Uniform]: { id: 'CaptionSettings.edgeUniform', defaultMessage: 'Outline' },
});

/**
 * Serves two lists: the text tab looks up the values of `FONT_OPACITIES` here and the fill tabs
 * those of `FILL_OPACITIES`, so the map has to cover both. A label needn't repeat its key:
 * `SemiTransparent` reads "Faint", which is easier to tell from "Transparent".
 */
export const opacityLabels = defineMessages({
  // Lets nothing shine through.
  [Opacity.Solid]: { id: 'CaptionSettings.opacitySolid', defaultMessage: 'Solid' },
  [Opacity.Translucent]: { id: 'CaptionSettings.opacityTranslucent', defaultMessage: 'Translucent' },
  [Opacity.SemiTransparent]: { id: 'CaptionSettings.opacitySemiTransparent', defaultMessage: 'Faint' },
  [Opacity.Transparent]: { id: 'CaptionSettings.opacityTransparent', defaultMessage: 'Transparent' },
});

/**
 * TextTab looks up `fontLabels[family]` for the entries of `FONT_FAMILY_OPTIONS`, which are all
 * values of the enum. A font without an entry would leave `formatMessage` with no message to
 * format.
 */
export const fontLabels = defineMessages({
  [FontFamily.MonoSerif]: { id: 'CaptionSettings.fontMonoSerif', defaultMessage: 'Monospaced serif' },
  [FontFamily.Serif]: { id: 'CaptionSettings.fontSerif', defaultMessage: 'Serif' },
  [FontFamily.MonoSansSerif]: { id: 'CaptionSettings.fontMonoSansSerif', defaultMessage: 'Monospaced sans' },
  [FontFamily.SansSerif]: { id: 'CaptionSettings.fontSansSerif', defaultMessage: 'Sans serif' },
  [FontFamily.Casual]: { id: 'CaptionSettings.fontCasual', defaultMessage: 'Casual' },
  [FontFamily.Cursive]: { id: 'CaptionSettings.fontCursive', defaultMessage: 'Cursive' },
  [FontFamily.SmallCapitals]: { id: 'CaptionSettings.fontSmallCapitals', defaultMessage: 'Small capitals' },
});

/**
 * The choices under the row label `messages.alignment`. They concern the horizontal direction
 * only; the place at the top or bottom of the video is a separate field with its own labels.
 */
export const alignmentLabels = defineMessages({
  [FontAlignment.Left]: { id: 'CaptionSettings.alignLeft', defaultMessage: 'Left' },
  [FontAlignment.Center]: { id: 'CaptionSettings.alignCenter', defaultMessage: 'Center' },
  [FontAlignment.Right]: { id: 'CaptionSettings.alignRight', defaultMessage: 'Right' },
});

/**
 * The choices under the row label `messages.position`, one for each value in `POSITION_OPTIONS`.
 */
export const positionLabels = defineMessages({
  [VerticalPosition.Bottom]: { id: 'CaptionSettings.positionBottom', defaultMessage: 'Bottom' },
  [VerticalPosition.Top]: { id: 'CaptionSettings.positionTop', defaultMessage: 'Top' },
});

/**
 * PresetPicker goes through the keys of `presetMap` and reads a label here for each, so a preset
 * added to that map needs its name here as well. The name is the tile's accessibility label; the
 * tile itself shows only a sample.
 */
export const presetLabels = defineMessages({
  [PresetName.WhiteOnBlack]: { id: 'CaptionSettings.presetWhiteOnBlack', defaultMessage: 'White on black' },
  [PresetName.BlackOnWhite]: { id: 'CaptionSettings.presetBlackOnWhite', defaultMessage: 'Black on white' },
  [PresetName.YellowOnBlack]: {
    id: 'CaptionSettings.presetYellowOnBlack',
    defaultMessage: 'Yellow on black',
  },
  [PresetName.YellowOnBlue]: { id: 'CaptionSettings.presetYellowOnBlue', defaultMessage: 'Yellow on blue' },
  [PresetName.WhiteWithOutline]: {
    id: 'CaptionSettings.presetWhiteWithOutline',
    defaultMessage: 'White with outline',
  },
});
