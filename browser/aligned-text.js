// What a phone does to every text by itself, and react-native-web doesn't.
import { createElement } from 'react';
import { StyleSheet } from 'react-native-web';
import { browserLocale, deviceDirection } from './device/language';
import { Text as ScaledText } from './large-text';

// Read once: the page reloads when the language changes.
const isRightToLeft = deviceDirection() === 'rtl';
const isLatin = new Intl.Locale(browserLocale()).maximize().script === 'Latn';

/** A phone aligns texts with its layout. react-native-web goes by the direction of each text's own language. */
const RIGHT = { textAlign: 'right' };

/** Our headings' fonts hold Latin letters. The fonts that stand in take their weight from the style, not from the name. */
const BOLD = { fontWeight: '600' };
const BOLD_FAMILY = /Medium|Bold/;

const LocalText = ({ style, ...props }) =>
  createElement(ScaledText, {
    ...props,
    style: [
      isRightToLeft && RIGHT,
      style,
      !isLatin && BOLD_FAMILY.test(StyleSheet.flatten(style)?.fontFamily) && BOLD,
    ],
  });

export const Text = isRightToLeft || !isLatin ? LocalText : ScaledText;
