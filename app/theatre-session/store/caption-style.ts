export enum FontFamily {
  MonoSerif = 'mono-serif',
  Serif = 'serif',
  MonoSansSerif = 'mono-sans-serif',
  SansSerif = 'sans-serif',
  Casual = 'casual',
  Cursive = 'cursive',
  SmallCapitals = 'small-capitals',
}

export enum FontAlignment {
  Left = 'left',
  Center = 'center',
  Right = 'right',
}

export enum FontEdgeEffect {
  None = 'none',
  Raised = 'raised',
  Drop = 'drop',
  Depressed = 'depressed',
  Uniform = 'uniform',
}

export enum VerticalPosition {
  Bottom = 'bottom',
  Top = 'top',
}

export enum Opacity {
  Solid = 'solid',
  Translucent = 'translucent',
  SemiTransparent = 'semi-transparent',
  Transparent = 'transparent',
}

export enum FontColorName {
  White = 'white',
  Black = 'black',
  Yellow = 'yellow',
  Green = 'green',
  Cyan = 'cyan',
  Blue = 'blue',
  Magenta = 'magenta',
  Red = 'red',
}

export enum BackgroundColorName {
  Transparent = 'transparent',
  Black = 'black',
  LightGray = 'light-gray',
  White = 'white',
  Yellow = 'yellow',
  Green = 'green',
  Cyan = 'cyan',
  Blue = 'blue',
  Magenta = 'magenta',
  Red = 'red',
}

export enum FontUnderline {
  None = 'none',
  Underline = 'underline',
}

export enum FontBold {
  Normal = 'normal',
  Bold = 'bold',
}

export enum FontItalic {
  Normal = 'normal',
  Italic = 'italic',
}

export interface CaptionStyle {
  /** The text size, in points. */
  fontSize: number;
  fontFamily: FontFamily;
  fontColorName: FontColorName;
  fontOpacity: Opacity;
  alignment: FontAlignment;
  edge: FontEdgeEffect;
  verticalPosition: VerticalPosition;
  /** The colour of the box behind each line. */
  backgroundColorName: BackgroundColorName;
  backgroundOpacity: Opacity;
  /** The colour of the window around all lines. */
  windowColorName: BackgroundColorName;
  windowOpacity: Opacity;
  fontUnderline: FontUnderline;
  fontBold: FontBold;
  fontItalic: FontItalic;
}

/** The range of text sizes in points. The viewer chooses in steps of `increment`. */
export const fontSizeMap = { min: 10, max: 32, increment: 2 } as const;

/** The opacities that text can have. Transparent is excluded, because the text must be visible. */
export const FONT_OPACITIES: readonly Opacity[] = [
  Opacity.Solid,
  Opacity.Translucent,
  Opacity.SemiTransparent,
];
export const FILL_OPACITIES: readonly Opacity[] = Object.values(Opacity);
/** The background colours to choose from. The opacity decides whether there is a background at all. */
export const validBackgroundColors: readonly BackgroundColorName[] = Object.values(
  BackgroundColorName,
).filter((name) => name !== BackgroundColorName.Transparent);

export enum PresetName {
  WhiteOnBlack = 'white-on-black',
  BlackOnWhite = 'black-on-white',
  YellowOnBlack = 'yellow-on-black',
  YellowOnBlue = 'yellow-on-blue',
  WhiteWithOutline = 'white-with-outline',
}

/** The default style, which also fills in what a stored style lacks. */
const BASE: CaptionStyle = {
  fontSize: 16,
  fontFamily: FontFamily.SansSerif,
  fontColorName: FontColorName.White,
  fontOpacity: Opacity.Solid,
  alignment: FontAlignment.Center,
  edge: FontEdgeEffect.None,
  verticalPosition: VerticalPosition.Bottom,
  backgroundColorName: BackgroundColorName.Black,
  backgroundOpacity: Opacity.Translucent,
  windowColorName: BackgroundColorName.Transparent,
  windowOpacity: Opacity.Transparent,
  fontUnderline: FontUnderline.None,
  fontBold: FontBold.Normal,
  fontItalic: FontItalic.Normal,
};

export const BASE_PRESET = PresetName.WhiteOnBlack;

/** The caption presets, in the order in which they are offered. */
export const presetMap: Readonly<Record<PresetName, CaptionStyle>> = {
  [PresetName.WhiteOnBlack]: BASE,
  [PresetName.BlackOnWhite]: {
    ...BASE,
    fontColorName: FontColorName.Black,
    backgroundColorName: BackgroundColorName.White,
    backgroundOpacity: Opacity.Solid,
  },
  [PresetName.YellowOnBlack]: { ...BASE, fontColorName: FontColorName.Yellow },
  [PresetName.YellowOnBlue]: {
    ...BASE,
    fontColorName: FontColorName.Yellow,
    backgroundColorName: BackgroundColorName.Blue,
    backgroundOpacity: Opacity.Solid,
  },
  [PresetName.WhiteWithOutline]: {
    ...BASE,
    backgroundColorName: BackgroundColorName.Transparent,
    edge: FontEdgeEffect.Uniform,
  },
};
