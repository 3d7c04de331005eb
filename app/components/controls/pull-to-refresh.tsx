import { RefreshControl } from 'react-native';
import { useTheme } from '../theme';
import type { PullToRefreshProps } from './pull-to-refresh-props';

/** The `refreshControl` of a scroll view or list, in the theme's colours. Also works in a browser. */
export function PullToRefresh(props: PullToRefreshProps) {
  const { colors } = useTheme();
  return (
    <RefreshControl
      {...props}
      tintColor={colors.textAlt2}
      colors={[colors.fillBrand]}
      progressBackgroundColor={colors.backgroundElevation2}
    />
  );
}
