import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { createThemeStyles, IconNavSearch, MAX_FONT_SIZE_MULTIPLIER, useTheme } from '#app/components';
import { messages } from '../messages';

const stylesOf = createThemeStyles(({ colors, fontFamily }) =>
  StyleSheet.create({
    icon: { position: 'absolute', start: 12, top: 10 },
    focused: { borderColor: colors.borderBrand },
    input: {
      height: 40,
      paddingVertical: 0,
      paddingStart: 40,
      paddingEnd: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: colors.borderInput,
      color: colors.textBase,
      fontFamily: fontFamily.bodyRegular,
      fontSize: 16,
    },
  }),
);

interface GifSearchFieldProps extends Pick<TextInputProps, 'value' | 'onChangeText'> {
  onFocus?(): void;
}

export function GifSearchField({ onFocus, ...props }: GifSearchFieldProps) {
  const [isFocused, setFocused] = useState(false);
  const theme = useTheme();
  const styles = stylesOf(theme);
  const label = useIntl().formatMessage(messages.search);
  return (
    <View>
      <TextInput
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        disableFullscreenUI
        {...props}
        onFocus={() => {
          setFocused(true);
          onFocus?.();
        }}
        onBlur={() => setFocused(false)}
        accessibilityLabel={label}
        placeholder={label}
        placeholderTextColor={theme.colors.textAlt2}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        style={[styles.input, isFocused && styles.focused]}
        testID="gif-picker-search"
      />
      <View style={styles.icon} pointerEvents="none">
        <IconNavSearch size={20} fillColor="textAlt2" />
      </View>
    </View>
  );
}
