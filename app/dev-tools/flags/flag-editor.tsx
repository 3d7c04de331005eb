import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, spacing, TextField } from '#app/components';
import type { FlagOverrideValue } from '#app/platform';
import type { FlagCatalogEntry } from './catalog';
import { OptionButton } from './option-button';
import { parseTypedValue, VALUE_TYPES } from './typed-value';

const BOOLEAN_CHOICES = [
  { key: 'true', value: true },
  { key: 'false', value: false },
];

interface FlagEditorProps {
  flag: FlagCatalogEntry;
  override: FlagOverrideValue | undefined;
  onSet(value: FlagOverrideValue): void;
  testID: string;
}

/** A flag's choices, and a field for any other value. */
export function FlagEditor({
  flag: { key, variationType, variants },
  override,
  onSet,
  testID,
}: FlagEditorProps) {
  const [text, setText] = useState('');
  const [isRefused, setRefused] = useState(false);
  const choices = variationType === 'BOOLEAN' ? BOOLEAN_CHOICES : variants;

  function submit(): void {
    const value = parseTypedValue(variationType, text);
    setRefused(value === undefined);
    if (value !== undefined) onSet(value);
  }

  return (
    <>
      <View accessibilityRole="radiogroup" accessibilityLabel={key} style={styles.choices}>
        {choices.map((choice) => (
          <OptionButton
            key={choice.key}
            label={choice.key}
            selected={choice.value === override}
            onPress={() => onSet(choice.value)}
            testID={`${testID}-option-${choice.key}`}
          />
        ))}
      </View>
      <View style={styles.custom}>
        <View style={styles.field}>
          <TextField
            accessibilityLabel={`Custom value of ${key}`}
            placeholder="Custom value"
            value={text}
            onChangeText={setText}
            onSubmitEditing={submit}
            autoCapitalize="none"
            autoCorrect={false}
            error={isRefused ? `The value must be ${VALUE_TYPES[variationType].description}.` : null}
            testID={`${testID}-custom`}
          />
        </View>
        <Button variant="secondary" onPress={submit} testID={`${testID}-set`}>
          Set
        </Button>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100 },
  custom: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.s0100 },
  field: { flex: 1 },
});
