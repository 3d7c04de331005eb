import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, menuChoiceProps, Range, Select, useTheme } from '#app/components';
import {
  type BackgroundColorName,
  type FontColorName,
  fontSizeMap,
  resolveSwatchColor,
} from '#app/theatre-session';
import { colorLabels, messages } from './messages';

/** A label above a wrapping row of choices. */
export const ChoiceGroup = (props: { label: string; testID?: string; children: ReactNode }) => (
  <View style={styles.group} testID={props.testID}>
    <CoreText>{props.label}</CoreText>
    <View style={styles.choices}>{props.children}</View>
  </View>
);

interface OptionPickerProps<Value> {
  label: string;
  value: Value;
  options: readonly Value[];
  labelFor(value: Value): string;
  onChange(value: Value): void;
  testID: string;
}

export function OptionPicker<Value extends string>(props: OptionPickerProps<Value>) {
  return (
    <View style={styles.picker}>
      <View aria-hidden>
        <CoreText>{props.label}</CoreText>
      </View>
      <Select
        value={props.value}
        options={props.options.map((value) => ({ value, label: props.labelFor(value) }))}
        onValueChange={props.onChange}
        accessibilityLabel={props.label}
        testID={props.testID}
      />
    </View>
  );
}

export function FontSizeSlider({ value, onChange }: { value: number; onChange(size: number): void }) {
  const label = useIntl().formatMessage(messages.textSize);
  const { min, max, increment } = fontSizeMap;
  function slideTo(raw: number): void {
    const stepped = min + Math.round((raw - min) / increment) * increment;
    const size = Math.min(Math.max(stepped, min), max);
    if (size !== value) onChange(size);
  }
  return (
    <View style={styles.slider}>
      <CoreText>{label}</CoreText>
      <Range
        value={value}
        min={min}
        max={max}
        step={increment}
        onValueChange={slideTo}
        onSlidingComplete={slideTo}
        accessibilityLabel={label}
        testID="caption-font-size-slider"
      />
    </View>
  );
}

interface SwatchRowProps<Color> {
  label: string;
  colors: readonly Color[];
  selected: Color;
  onSelect(color: Color): void;
  testIDPrefix: string;
}

export function SwatchRow<Color extends FontColorName | BackgroundColorName>(props: SwatchRowProps<Color>) {
  const { formatMessage } = useIntl();
  const { borderBrand, borderInput } = useTheme().colors;
  const selectedBorder = { borderWidth: 3, borderColor: borderBrand };
  const restBorder = { borderWidth: StyleSheet.hairlineWidth, borderColor: borderInput };
  return (
    <ChoiceGroup label={props.label}>
      {props.colors.map((color) => (
        <CoreInteractive
          key={color}
          {...menuChoiceProps(color === props.selected)}
          accessibilityLabel={formatMessage(colorLabels[color as BackgroundColorName])}
          onPress={() => props.onSelect(color)}
          hitSlop={4}
          style={[
            styles.swatch,
            color === props.selected ? selectedBorder : restBorder,
            { backgroundColor: resolveSwatchColor(color) },
          ]}
          testID={`${props.testIDPrefix}-${color}`}
        />
      ))}
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8, paddingVertical: 8 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  picker: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingVertical: 8,
  },
  slider: { paddingTop: 8 },
  swatch: { width: 32, height: 32, borderRadius: 6 },
});
