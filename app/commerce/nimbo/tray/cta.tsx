import { StyleSheet, Text, View } from 'react-native';
import { fontSize, type IconComponent, IconNimbo, IconPopout, useTheme } from '#app/components';

const styles = StyleSheet.create({
  label: { fontSize: (fontSize.base + fontSize.large) / 2 },
  iconFrame: { marginEnd: 2 },
});

/** The label of a purchase button. It inherits the button's font and its limit of two lines. */
export function NimboCtaLabel({ variant, children }: { variant: 'primary' | 'secondary'; children: string }) {
  const { colors } = useTheme();
  const color = variant === 'primary' ? colors.buttonPrimaryTextColor : colors.textBase;
  return (
    // Any larger, and a long language would lose the price on a small phone.
    <Text maxFontSizeMultiplier={1.2} style={[styles.label, { color }]}>
      {children}
    </Text>
  );
}

export const NimboCtaIcon: IconComponent = (props) => (
  <View style={styles.iconFrame} testID="nimbo-tray-iap-icon-frame">
    <IconNimbo {...props} />
  </View>
);

export const ExternalCheckoutCtaIcon: IconComponent = (props) => (
  <View style={styles.iconFrame} testID="nimbo-tray-external-checkout-icon-frame">
    <IconPopout {...props} />
  </View>
);
