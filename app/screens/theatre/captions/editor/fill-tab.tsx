/*
 * Renders a colour row and an opacity picker for one filled area. It keeps no state: the current
 * choice comes in through the props, and a pick goes straight to a callback. StyleTabs uses it for
 * both areas, and the callbacks it passes there may change the other field along with the picked
 * one.
 */
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { type BackgroundColorName, type Opacity, validBackgroundColors } from '#app/theatre-session';
import { OptionPicker, SwatchRow } from './fields';
import { messages, opacityLabels } from './messages';
import { FILL_OPACITY_OPTIONS } from './options';

interface FillTabProps {
  colorName: BackgroundColorName;
  opacity: Opacity;
  onColorChange(colorName: BackgroundColorName): void;
  onOpacityChange(opacity: Opacity): void;
  /**
   * Leads the test IDs, so that the two areas stay apart: `caption-window` gives
   * `caption-window-tab`, `caption-window-color` and `caption-window-opacity`.
   */
  testIDPrefix: string;
}

/** Colour and opacity of a filled area: the box behind each line, or the window around all lines. */
export function FillTab({ testIDPrefix, ...fill }: FillTabProps) {
  const { formatMessage } = useIntl();
  return (
    <View testID={`${testIDPrefix}-tab`}>
      <SwatchRow
        label={formatMessage(messages.color)}
        colors={validBackgroundColors}
        selected={fill.colorName}
        onSelect={fill.onColorChange}
        testIDPrefix={`${testIDPrefix}-color`}
      />
      <OptionPicker
        label={formatMessage(messages.opacity)}
        value={fill.opacity}
        options={FILL_OPACITY_OPTIONS}
        labelFor={(opacity) => formatMessage(opacityLabels[opacity])}
        onChange={fill.onOpacityChange}
        testID={`${testIDPrefix}-opacity`}
      />
    </View>
  );
}
