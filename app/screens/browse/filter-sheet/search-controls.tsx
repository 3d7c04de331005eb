/*
 * Provides the heading and the two search fields that the filter pages share. One field is a
 * button that merely looks like an input, the other a real text input; both sit in the same frame
 * with the same content padding, so they look alike when one page replaces the other.
 */
import type { ReactNode } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  fontFamily,
  IconNavSearch,
  MAX_FONT_SIZE_MULTIPLIER,
  spacing,
  useTheme,
} from '#app/components';

/**
 * Used for the icon and for the text's start padding, which has to grow with it.
 */
const ICON_SIZE = 20;

export function FilterSectionHeader({ children }: { children: string }) {
  return (
    <View style={styles.header}>
      <CoreText type="caption" bold color="alt-2" transform="uppercase" accessibilityRole="header">
        {children}
      </CoreText>
    </View>
  );
}

/**
 * Draws the search icon over the start of its child. The icon takes no pointer events, so a press
 * on it reaches the button or input beneath.
 */
function SearchFrame({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.frame, { borderColor: colors.borderInput, backgroundColor: colors.backgroundBody }]}>
      {children}
      <View pointerEvents="none" style={styles.icon}>
        <IconNavSearch size={ICON_SIZE} fillColor="textAlt2" />
      </View>
    </View>
  );
}

interface SearchControlProps {
  placeholder: string;
  testID: string;
}

/** Looks like a search field, but opens a search page in place of the keyboard. */
export function FilterSearchButton({ placeholder, ...props }: SearchControlProps & { onPress(): void }) {
  return (
    <CoreInteractive {...props} accessibilityRole="button" accessibilityLabel={placeholder}>
      <SearchFrame>
        <View style={styles.content}>
          <CoreText color="alt-2">{placeholder}</CoreText>
        </View>
      </SearchFrame>
    </CoreInteractive>
  );
}

interface FilterSearchInputProps extends SearchControlProps {
  value: string;
  onChangeText(text: string): void;
  accessibilityLabel: string;
  autoFocus?: boolean;
}

/**
 * The fixed props follow the spread and so win over the caller's. Correction and capitalization
 * are off because the text is a search term that should stay as typed.
 */
export function FilterSearchInput(props: FilterSearchInputProps) {
  const { colors } = useTheme();
  return (
    <SearchFrame>
      <TextInput
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        disableFullscreenUI
        {...props}
        autoCorrect={false}
        autoCapitalize="none"
        accessibilityRole="search"
        placeholderTextColor={colors.textAlt2}
        style={[styles.content, styles.input, { color: colors.textBase }]}
      />
    </SearchFrame>
  );
}

/**
 * The content's start padding is the icon's width plus a gap on either side of it, so text begins
 * clear of the icon. `start` follows the reading direction, which puts both on the right in
 * right-to-left layouts.
 */
const styles = StyleSheet.create({
  header: { paddingVertical: spacing.s0100 },
  frame: {
    justifyContent: 'center',
    marginVertical: spacing.s0100,
    borderWidth: 1,
    borderRadius: 4,
  },
  icon: { position: 'absolute', start: spacing.s0100 },
  // Fills the frame, so that the focus ring surrounds all of it.
  content: { padding: spacing.s0100, paddingStart: ICON_SIZE + 2 * spacing.s0100 },
  input: { borderRadius: 4, fontFamily: fontFamily.bodyRegular, fontSize: 16 },
});
