import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { CoreText, createThemeStyles, useTheme } from '#app/components';

export const useZelvaneCardStyle = (): ViewStyle => stylesOf(useTheme()).card;

interface CarouselItemProps {
  children?: ReactNode;
  /** The item's exact width. */
  minWidth?: number;
  gap?: number;
  grow?: boolean;
  testID?: string;
}

export const ZelvaneExpandedCarouselItem = ({ children, minWidth, gap, grow, testID }: CarouselItemProps) => (
  <View
    style={[stylesOf(useTheme()).tile, { minWidth, maxWidth: minWidth, gap, flexGrow: grow ? 1 : 0 }]}
    testID={testID}
  >
    {children}
  </View>
);

export const Shelf = ({
  title,
  testID,
  children,
}: {
  title: string;
  testID: string;
  children: ReactNode;
}) => (
  <View style={stylesOf(useTheme()).shelf} testID={testID}>
    <CoreText type="caption" color="alt" bold accessibilityRole="header">
      {title}
    </CoreText>
    {children}
  </View>
);

/** A row of tiles that scrolls sideways. It takes the keyboard's focus, because its tiles don't. */
export const Carousel = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    tabIndex={0}
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={stylesOf(useTheme()).tiles}
  >
    {children}
  </ScrollView>
);

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    card: {
      padding: spacing.s0100,
      borderRadius: radii.medium,
      backgroundColor: colors.backgroundAlt,
      gap: 2,
    },
    tile: {
      paddingVertical: spacing.s0100,
      paddingHorizontal: spacing.s0200,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
    },
    shelf: { gap: spacing.s0050 },
    tiles: { flexGrow: 1, gap: spacing.s0100 },
  }),
);
