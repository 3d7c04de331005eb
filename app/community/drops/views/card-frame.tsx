import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, Layout, radii, spacing, useTheme } from '#app/components';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    card: {
      width: '100%',
      gap: spacing.s0150,
      padding: spacing.s0150,
      borderWidth: 1,
      borderColor: colors.borderBase,
      borderRadius: radii.large,
    },
  }),
);

/** The bordered surface of a campaign. It has no fill, so that a `DropsProgressBar`'s track shows on it. */
export function CardFrame({ children, testID }: { children: ReactNode; testID: string }) {
  return (
    <View style={stylesOf(useTheme()).card} testID={testID}>
      {children}
    </View>
  );
}

interface CardHeadingProps {
  title: string;
  subtitle?: string;
  icon?: ReactNode;
  /** Rendered at the end of the row. */
  children?: ReactNode;
}

export const CardHeading = ({ title, subtitle, icon, children }: CardHeadingProps) => (
  <Layout flexDirection="row" alignItems="center" gap="s0100">
    {icon}
    <Layout flexGrow={1} flexShrink={1}>
      <CoreText bold accessibilityRole="header">
        {title}
      </CoreText>
      {subtitle ? (
        <CoreText type="caption" color="alt-2">
          {subtitle}
        </CoreText>
      ) : null}
    </Layout>
    {children}
  </Layout>
);
