import type { ViewStyle } from 'react-native';
import { buttonMetrics, commonColors, createThemeStyles, spacing, useTheme } from '#app/components';

const styleOf = createThemeStyles(
  ({ radii }): ViewStyle => ({
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0050,
    minHeight: buttonMetrics.heightSmall,
    paddingHorizontal: spacing.s0150,
    borderRadius: radii.rounded,
    backgroundColor: commonColors.opacBlack7,
  }),
);

/** The style of a pill over the video, such as the jump to live and the seek preview. */
export const usePillStyle = (): ViewStyle => styleOf(useTheme());
