import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { createThemeStyles, IconNavSearch, useTheme } from '#app/components';
import { messages } from '../messages';

const stylesOf = createThemeStyles(({ colors, fontFamily }) =>
  StyleSheet.create({
    field: {
      height: 40,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: colors.borderInput,
    },
    focused: { borderColor: colors.borderBrand },
    input: {
      // The field's border shows the focus.
      outlineStyle: 'solid',
      outlineWidth: 0,
      flex: 1,
      minWidth: 0,
      padding: 0,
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
    <View style={[styles.field, isFocused && styles.focused]}>
      <IconNavSearch size={20} fillColor="textAlt2" />
      <TextInput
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
        style={styles.input}
        testID="gif-picker-search"
      />
    </View>
  );
}
