import { memo } from 'react';
import { Platform, StyleSheet, Text, View } from 'react-native';
import {
  Button,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  MAX_FONT_SIZE_MULTIPLIER,
  spacing,
  useTheme,
} from '#app/components';
import type { FlagOverrideValue } from '#app/platform';
import { getStorageValue, setStorageValue } from '#app/storage';
import { Note, usePanelState } from '../controls';
import {
  type DevFlagOverrides,
  devFlagOverrides,
  setFlagOverride,
  setFlagOverrideDisabled,
} from '../overrides';
import type { FlagCatalogEntry } from './catalog';
import { FlagEditor } from './flag-editor';
import { VALUE_TYPES } from './typed-value';

interface FlagRowProps {
  flag: FlagCatalogEntry;
  override: FlagOverrideValue | undefined;
  isDisabled: boolean;
}

const edit = (change: (record: DevFlagOverrides) => DevFlagOverrides) =>
  setStorageValue(devFlagOverrides, change(getStorageValue(devFlagOverrides)));

/** One flag and its override. Render it only once the stored overrides have loaded: an edit would replace them. */
export const FlagRow = memo(function FlagRow({ flag, override, isDisabled }: FlagRowProps) {
  const styles = stylesOf(useTheme());
  const { key, label, variationType } = flag;
  const [isOpen, setOpen] = usePanelState(`flag ${key}`, false);
  const { description, fits } = VALUE_TYPES[variationType];
  const isForced = override !== undefined;
  const testID = `flag-${key}`;
  const set = (value?: FlagOverrideValue) => edit((record) => setFlagOverride(record, key, value));
  return (
    <View style={styles.row}>
      <CoreInteractive
        accessibilityState={{ expanded: isOpen }}
        onPress={() => setOpen(!isOpen)}
        style={styles.summary}
        testID={testID}
      >
        <View style={styles.names}>
          <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={styles.key}>
            {isForced && !isDisabled ? `★ ${key}` : key}
          </Text>
          <Note>
            {[label, variationType.toLowerCase(), isDisabled && 'override disabled']
              .filter(Boolean)
              .join(' · ')}
          </Note>
        </View>
        {isForced && (
          <View style={styles.chip}>
            <CoreText type="caption" muted={isDisabled} numberOfLines={1} testID={`${testID}-value`}>
              {JSON.stringify(override)}
            </CoreText>
          </View>
        )}
      </CoreInteractive>
      {isForced && !fits(override) && (
        <CoreText type="caption" color="warning">{`Ignored: the value must be ${description}.`}</CoreText>
      )}
      {isOpen && <FlagEditor flag={flag} override={override} onSet={set} testID={testID} />}
      {isForced && (
        <View style={styles.controls}>
          <Button
            variant="text"
            size="small"
            onPress={() => edit((record) => setFlagOverrideDisabled(record, key, !isDisabled))}
            testID={`${testID}-disable`}
          >
            {isDisabled ? 'Enable' : 'Disable'}
          </Button>
          <Button variant="text" size="small" onPress={() => set()} testID={`${testID}-remove`}>
            Remove
          </Button>
        </View>
      )}
    </View>
  );
});

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    row: {
      gap: spacing.s0100,
      paddingVertical: spacing.s0050,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderBase,
    },
    summary: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, minHeight: 44 },
    names: { flex: 1 },
    key: { color: colors.textBase, fontFamily: Platform.OS === 'ios' ? 'Menlo' : 'monospace', fontSize: 12 },
    chip: {
      maxWidth: '40%',
      paddingHorizontal: spacing.s0100,
      paddingVertical: 2,
      borderRadius: radii.rounded,
      backgroundColor: colors.backgroundMessageHighlighted,
    },
    controls: { flexDirection: 'row', justifyContent: 'flex-end' },
  }),
);
