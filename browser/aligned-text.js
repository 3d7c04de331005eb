// A phone aligns texts with its layout. react-native-web goes by the direction of each text's own language.
import { createElement } from 'react';
import { deviceDirection } from './device/direction';
import { Text as ScaledText } from './large-text';

const RIGHT = { textAlign: 'right' };

const RightAlignedText = ({ style, ...props }) =>
  createElement(ScaledText, { ...props, style: [RIGHT, style] });

// Read once: the page reloads when the switch changes.
export const Text = deviceDirection() === 'rtl' ? RightAlignedText : ScaledText;
