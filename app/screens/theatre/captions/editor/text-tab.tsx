/*
 * Edits the fields of a caption style that concern the letters and their place on the video. Each
 * control takes its value from `style` and reports a choice through `setProperty` under the
 * field's name, so the tab holds no state and doesn't touch the store itself. The choices come
 * from `./options` and their names from `./messages`, where both follow the same enums.
 */
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import type { CaptionStyle } from '#app/theatre-session';
import { FontSizeSlider, OptionPicker, SwatchRow } from './fields';
import { alignmentLabels, fontLabels, messages, opacityLabels, positionLabels } from './messages';
import {
  ALIGNMENT_OPTIONS,
  FONT_COLOR_OPTIONS,
  FONT_FAMILY_OPTIONS,
  FONT_OPACITY_OPTIONS,
  POSITION_OPTIONS,
  type SetCaptionProperty,
} from './options';

/**
 * A choice here changes its own field and no other. That differs from the fill tabs, where a
 * colour can bring an opacity with it: here a `fontOpacity` picked first stays as it is when a
 * colour follows. For a choice to show, the parent has to pass the updated style back in.
 */
export function TextTab({ style, setProperty }: { style: CaptionStyle; setProperty: SetCaptionProperty }) {
  const { formatMessage } = useIntl();
  return (
    <View testID="caption-text-tab">
      <FontSizeSlider value={style.fontSize} onChange={(size) => setProperty('fontSize', size)} />
      <SwatchRow
        label={formatMessage(messages.color)}
        colors={FONT_COLOR_OPTIONS}
        selected={style.fontColorName}
        onSelect={(color) => setProperty('fontColorName', color)}
        testIDPrefix="caption-font-color"
      />
      <OptionPicker
        label={formatMessage(messages.opacity)}
        value={style.fontOpacity}
        options={FONT_OPACITY_OPTIONS}
        labelFor={(opacity) => formatMessage(opacityLabels[opacity])}
        onChange={(opacity) => setProperty('fontOpacity', opacity)}
        testID="caption-font-opacity"
      />
      <OptionPicker
        label={formatMessage(messages.font)}
        value={style.fontFamily}
        options={FONT_FAMILY_OPTIONS}
        labelFor={(family) => formatMessage(fontLabels[family])}
        onChange={(family) => setProperty('fontFamily', family)}
        testID="caption-font-family"
      />
      <OptionPicker
        label={formatMessage(messages.alignment)}
        value={style.alignment}
        options={ALIGNMENT_OPTIONS}
        labelFor={(alignment) => formatMessage(alignmentLabels[alignment])}
        onChange={(alignment) => setProperty('alignment', alignment)}
        testID="caption-alignment"
      />
      <OptionPicker
        label={formatMessage(messages.position)}
        value={style.verticalPosition}
        options={POSITION_OPTIONS}
        labelFor={(position) => formatMessage(positionLabels[position])}
        onChange={(position) => setProperty('verticalPosition', position)}
        testID="caption-position"
      />
    </View>
  );
}
