import { type MessageDescriptor, useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, IconAngleDown, useTheme } from '#app/components';

export interface AgeGateOption {
  value: number;
  label: string;
}

const OPTIONS_HEIGHT = 180;
/** The height that an open list needs below its field. */
export const OPTIONS_ROOM = OPTIONS_HEIGHT + 4;

interface AgeGateSelectProps {
  label: string;
  valueLabelMessage: MessageDescriptor;
  value: number;
  options: readonly AgeGateOption[];
  onSelect(value: number): void;
  isOpen: boolean;
  onToggle(isOpen: boolean): void;
  /** The field's share of the row. */
  flex?: number;
  testID: string;
}

/** One drop-down field of the date. */
export function AgeGateSelect(props: AgeGateSelectProps) {
  const { label, valueLabelMessage, value, options, onSelect, isOpen, onToggle, flex = 1, testID } = props;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const selected = options.find((option) => option.value === value);
  const box = { borderColor: colors.borderInput, backgroundColor: colors.backgroundAlt };
  return (
    <View style={[{ flex }, isOpen && styles.open]}>
      <CoreText type="caption" muted>
        {label}
      </CoreText>
      <CoreInteractive
        onPress={() => onToggle(!isOpen)}
        accessibilityLabel={selected ? formatMessage(valueLabelMessage, { value: selected.label }) : label}
        accessibilityState={{ expanded: isOpen }}
        style={[styles.box, styles.trigger, box]}
        testID={testID}
      >
        <View style={styles.value}>
          <CoreText numberOfLines={1}>{selected?.label}</CoreText>
        </View>
        <IconAngleDown size={16} fillColor="textAlt2" />
      </CoreInteractive>
      {isOpen && (
        <ScrollView
          style={[styles.box, styles.options, box]}
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
        >
          {options.map((option) => (
            <CoreInteractive
              key={option.value}
              onPress={() => {
                onSelect(option.value);
                onToggle(false);
              }}
              accessibilityState={{ selected: option === selected }}
              style={({ pressed }) => [
                styles.option,
                (pressed || option === selected) && {
                  backgroundColor: colors.backgroundInteractableActive,
                },
              ]}
              testID={`${testID}-option-${option.value}`}
            >
              <CoreText bold={option === selected}>{option.label}</CoreText>
            </CoreInteractive>
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const PADDING = { paddingHorizontal: 8, paddingVertical: 10 } as const;

const styles = StyleSheet.create({
  // On phones, a child receives touches only inside its parent's bounds.
  open: { paddingBottom: OPTIONS_ROOM },
  box: { borderWidth: 1, borderRadius: 4 },
  trigger: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 4, ...PADDING },
  value: { flex: 1 },
  options: { position: 'absolute', bottom: 0, left: 0, right: 0, height: OPTIONS_HEIGHT },
  option: PADDING,
});
