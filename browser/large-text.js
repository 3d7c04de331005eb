// react-native-web has no font scale. These twins apply one as a phone does; at the normal size they are the originals.
import { createElement } from 'react';
import * as toolkit from 'react-native-web';
import { getDevice } from './device/state';

const FONT_SCALE = 1.6;
// Read once: the page reloads when the switch changes.
const { hasLargeText } = getDevice();

function scaledSizes(style, scale) {
  const { fontSize, lineHeight } = toolkit.StyleSheet.flatten(style);
  return {
    ...(typeof fontSize === 'number' && { fontSize: fontSize * scale }),
    ...(typeof lineHeight === 'number' && { lineHeight: lineHeight * scale }),
  };
}

const scaled = (Component) =>
  Object.assign(
    ({ allowFontScaling = true, maxFontSizeMultiplier, style, ...props }) => {
      const scale = allowFontScaling ? Math.min(FONT_SCALE, maxFontSizeMultiplier || FONT_SCALE) : 1;
      return createElement(Component, { ...props, style: [style, scaledSizes(style, scale)] });
    },
    { State: Component.State },
  );

export const Text = hasLargeText ? scaled(toolkit.Text) : toolkit.Text;
export const TextInput = hasLargeText ? scaled(toolkit.TextInput) : toolkit.TextInput;

/** Chat lines render plain DOM and call the style sheet themselves. */
export const StyleSheet = hasLargeText
  ? Object.assign(
      (styles, options) => toolkit.StyleSheet([styles, scaledSizes(styles, FONT_SCALE)], options),
      toolkit.StyleSheet,
    )
  : toolkit.StyleSheet;

const useScaledDimensions = () => ({ ...toolkit.useWindowDimensions(), fontScale: FONT_SCALE });

export const useWindowDimensions = hasLargeText ? useScaledDimensions : toolkit.useWindowDimensions;

export const PixelRatio = hasLargeText
  ? Object.assign(Object.create(toolkit.PixelRatio), { getFontScale: () => FONT_SCALE })
  : toolkit.PixelRatio;
