import { type Ref, useContext } from 'react';
import { StyleSheet, type TextInputInstance, View, type ViewProps } from 'react-native';
import {
  borderWidth,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  IconLock,
  spacing,
  useLayoutSize,
  useTheme,
} from '#app/components';
import { useRoomFor } from '../../layout';
import { AutocompleteTextInput, type AutocompleteTextInputProps, InputLineText } from '../autocomplete';
import { ComposerSurfaceContext } from './surface';

/** The counter shows once this few characters remain. */
const COUNTER_THRESHOLD = 50;

/** The height with one line. The corners keep their radius as the field grows. */
const HEIGHT = 40;

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    field: {
      flex: 1,
      minWidth: 48,
      justifyContent: 'center',
      minHeight: HEIGHT,
      paddingHorizontal: spacing.s0050,
      borderWidth: borderWidth.default,
      borderColor: colors.backgroundAlt2,
      borderRadius: HEIGHT / 2,
      backgroundColor: colors.backgroundAlt2,
    },
    focused: { borderColor: colors.borderBrand },
    closed: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-start',
      gap: spacing.s0075,
      paddingHorizontal: spacing.s0150,
    },
    text: { flexShrink: 1 },
    counter: { alignSelf: 'flex-end', paddingEnd: spacing.s0100, paddingBottom: spacing.s0050 },
  }),
);

export interface ClosedFieldProps {
  draft: string;
  /** The placeholder text. */
  hint: string;
  /** True when the viewer can't write at all; false when they only get a prompt first. */
  isLocked: boolean;
  onPress(): void;
}

/** Replaces the text field while it can't be opened. */
export function ClosedField({ draft, hint, isLocked, onPress }: ClosedFieldProps) {
  const theme = useTheme();
  const styles = stylesOf(theme);
  const surface = useContext(ComposerSurfaceContext);
  const { textAlt2, textBase } = theme.colors;
  const showsDraft = draft !== '' && !isLocked;
  return (
    <CoreInteractive
      style={[styles.field, surface?.fieldSurface, styles.closed]}
      onPress={onPress}
      accessibilityLabel={showsDraft ? `${hint}: ${draft}` : hint}
      testID="composer-closed"
    >
      {isLocked && <IconLock size={16} fillColor="textAlt2" />}
      <View style={styles.text}>
        <InputLineText color={showsDraft ? textBase : textAlt2}>{showsDraft ? draft : hint}</InputLineText>
      </View>
    </CoreInteractive>
  );
}

export interface ComposerFieldProps extends Omit<AutocompleteTextInputProps, 'textRoom' | 'testID'> {
  isFocused: boolean;
  onLayout: ViewProps['onLayout'];
  /** Negative once the draft is too long. */
  charactersLeft: number;
  ref: Ref<TextInputInstance>;
}

export function ComposerField({ isFocused, charactersLeft, onLayout, ...input }: ComposerFieldProps) {
  const styles = stylesOf(useTheme());
  const surface = useContext(ComposerSurfaceContext);
  const textRoom = useRoomFor('text');
  const { size: counterSize, onLayout: onCounterLayout } = useLayoutSize();
  const hasCounter = charactersLeft <= COUNTER_THRESHOLD;
  return (
    <View style={[styles.field, surface?.fieldSurface, isFocused && styles.focused]} onLayout={onLayout}>
      <AutocompleteTextInput
        {...input}
        textRoom={textRoom - (hasCounter ? (counterSize?.height ?? 0) : 0)}
        testID="composer-input"
      />
      {hasCounter && (
        <View style={styles.counter} onLayout={onCounterLayout}>
          <CoreText
            type="caption"
            color={charactersLeft < 0 ? 'error' : 'alt-2'}
            tabularNums
            testID="composer-characters-left"
          >
            {charactersLeft}
          </CoreText>
        </View>
      )}
    </View>
  );
}
