/*
 * Draws round options and the group around them. To assistive technology the group is a radio
 * group and each swatch a radio button, but no selection is stored here: the caller passes it in
 * and handles the press. All parts take their styles from one theme-dependent sheet.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, createThemeStyles, useTheme } from '#app/components';

const SIZE = 40;
/**
 * Leaves (40 - 28) / 2 = 6 points around a disc centred in a swatch, of which the selection ring
 * takes 2.
 */
const DISC_SIZE = 28;

const stylesOf = createThemeStyles(({ colors }) => {
  // Shared by swatch and outline, so that both take up the same space. A radius of half the side
  // makes the square a circle.
  const circle = {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  } as const;
  // An unselected swatch has a transparent border of full width. Selecting it only changes the
  // border's colour, so its content doesn't shift.
  return StyleSheet.create({
    group: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
    swatch: { ...circle, borderWidth: 2, borderColor: 'transparent' },
    selected: { borderColor: colors.textBase },
    outline: {
      ...circle,
      borderWidth: 1,
      borderColor: colors.borderInput,
      backgroundColor: colors.backgroundBody,
    },
    disc: { width: DISC_SIZE, height: DISC_SIZE, borderRadius: DISC_SIZE / 2 },
    bordered: { borderWidth: 1, borderColor: colors.borderInput },
  });
});

export function SwatchGroup({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={stylesOf(useTheme()).group}>
      {children}
    </View>
  );
}

interface SwatchProps {
  label: string;
  selected: boolean;
  onPress(): void;
  children: ReactNode;
  testID: string;
}

/** A round option: a colour or a badge. The selected one has a ring. */
export function Swatch({ label, selected, ...props }: SwatchProps) {
  // The children, the press handler and the test id reach the pressable element through the
  // remaining props.
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive
      {...props}
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ selected, checked: selected }}
      hitSlop={4}
      style={[styles.swatch, selected && styles.selected]}
    />
  );
}

/** A decorative circle of a swatch's size. */
export function SwatchOutline({ color, children }: { color?: string; children?: ReactNode }) {
  // Hidden from screen readers, so any meaning has to be given elsewhere. Without a colour, the
  // theme's background stays.
  return (
    <View aria-hidden style={[stylesOf(useTheme()).outline, color ? { backgroundColor: color } : null]}>
      {children}
    </View>
  );
}

/**
 * The border is for colours that would otherwise blend into the background.
 */
export function ColorDisc({ color, bordered = false }: { color: string; bordered?: boolean }) {
  const styles = stylesOf(useTheme());
  return <View style={[styles.disc, bordered && styles.bordered, { backgroundColor: color }]} />;
}
