/*
 * Renders a streak count as a rounded metadata tag. The overlay theme is provided around the tag,
 * so its colors don't follow the app's appearance.
 */
import { useIntl } from 'react-intl';
import {
  ContentMetadataTag,
  defineMessages,
  type IconComponent,
  IconWhatsHot,
  overlayTheme,
  ThemeProvider,
} from '#app/components';

const messages = defineMessages({ streak: { id: '1wAK9b', defaultMessage: 'Watch Streak • {count}' } });

/**
 * Takes only the size from the tag, so the icon keeps its own color.
 */
const WatchStreakFlame: IconComponent = ({ size = 16 }) => <IconWhatsHot size={size} fillColor="fillWarn" />;

/** The viewer's streak in a channel, for use over video. */
export function WatchStreakIndicatorPill({
  count,
  testID = 'feed-watch-streak-pill',
}: {
  count: number | null;
  testID?: string;
}) {
  const { formatMessage, formatNumber } = useIntl();
  // Only null hides the pill; a 0 would be shown.
  if (count === null) return null;
  return (
    <ThemeProvider theme={overlayTheme}>
      <ContentMetadataTag rounded overlay icon={{ component: WatchStreakFlame }} testID={testID}>
        {formatMessage(messages.streak, { count: formatNumber(count) })}
      </ContentMetadataTag>
    </ThemeProvider>
  );
}
