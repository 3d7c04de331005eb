import { useEffect, useState } from 'react';
import {
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextInputSubmitEditingEvent,
  View,
} from 'react-native';
import { CoreText, MAX_FONT_SIZE_MULTIPLIER, StatusMessage } from '../core';
import { createThemeStyles, spacing, useTheme } from '../theme';

const stylesOf = createThemeStyles(({ colors, fontFamily, fontSize, radii }) =>
  StyleSheet.create({
    field: { gap: spacing.s0050 },
    input: {
      minHeight: 44,
      paddingHorizontal: spacing.s0200,
      borderWidth: 1,
      borderColor: colors.borderInput,
      borderRadius: radii.large,
      color: colors.textBase,
      fontFamily: fontFamily.bodyRegular,
      // Some browsers zoom in on an input with a smaller font.
      fontSize: Math.max(16, fontSize.base),
    },
    multiline: { minHeight: 96, paddingVertical: spacing.s0150, textAlignVertical: 'top' },
    error: { minHeight: 20 },
    invalid: { borderColor: colors.textError },
  }),
);

export interface TextFieldProps extends Omit<TextInputProps, 'style' | 'placeholderTextColor'> {
  accessibilityLabel: string;
  /** Shown below the field, and announced. Pass null while there is none: its line stays free, so that nothing moves. */
  error?: string | null;
}

/**
 * Calls `onSubmitEditing` once the text has rendered. A phone can report the keyboard's last correction together with the submit
 * key, and the callback would still submit the text before it.
 */
function useSubmitRendered(onSubmitEditing: TextInputProps['onSubmitEditing']) {
  const [submitted, setSubmitted] = useState<TextInputSubmitEditingEvent | null>(null);
  useEffect(() => {
    if (!submitted) return;
    setSubmitted(null);
    onSubmitEditing?.(submitted);
  }, [submitted, onSubmitEditing]);
  return setSubmitted;
}

/** A form's text input. */
export function TextField({ error, onSubmitEditing, ...input }: TextFieldProps) {
  const theme = useTheme();
  const styles = stylesOf(theme);
  const submitRendered = useSubmitRendered(onSubmitEditing);
  return (
    <View style={styles.field}>
      <TextInput
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        disableFullscreenUI
        {...input}
        onSubmitEditing={onSubmitEditing && submitRendered}
        placeholderTextColor={theme.colors.textAlt2}
        style={[styles.input, input.multiline && styles.multiline, Boolean(error) && styles.invalid]}
      />
      <StatusMessage followsTyping message={error}>
        {error !== undefined && (
          <View style={styles.error}>
            {error ? (
              <CoreText color="error" testID={input.testID && `${input.testID}-error`}>
                {error}
              </CoreText>
            ) : null}
          </View>
        )}
      </StatusMessage>
    </View>
  );
}
