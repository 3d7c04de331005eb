/*
 * Lays out the heading of the live section with its actions beside it: the membership upsell and
 * the sort menu, both off by default. It holds no state, and passes the chosen method and the
 * callbacks through to the menu.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { FOLLOWING_ROW_VERTICAL_PADDING, FOLLOWING_SECTION_HEADER_GAP } from '../layout';
import { SectionHeading } from '../rows';
import type { FollowingSortMethod } from './sort';
import { FollowingLiveSortMenu } from './sort-menu';

/**
 * The import sits inside the loader, so the upsell's code isn't part of this module's own load.
 */
const NimboUpsellButton = lazyComponent(async () => (await import('./nimbo-upsell')).NimboUpsellButton);

const messages = defineMessages({ title: { id: '6tTyoa', defaultMessage: 'Live Now' } });

interface LiveHeaderProps {
  /** Whether to load the membership upsell, both its code and its offers. */
  enabled?: boolean;
  /**
   * Handed on to the upsell, which sends it with its tracking.
   */
  ctaLocation: string;
  sortEnabled?: boolean;
  sortMethod: FollowingSortMethod;
  onSelectSort(method: FollowingSortMethod): void;
  /**
   * Called when the sort menu is opened, before anything is chosen.
   */
  onExpandSort(): void;
  testID?: string;
}

export function FollowingLiveHeader({
  enabled = false,
  ctaLocation,
  sortEnabled = false,
  sortMethod,
  onSelectSort,
  onExpandSort,
  testID = 'following-live-header',
}: LiveHeaderProps) {
  const { formatMessage } = useIntl();
  // The boundary surrounds the upsell alone, so if that fails to render, the title and the sort
  // menu stay.
  return (
    <View style={styles.header} testID={testID}>
      <SectionHeading>{formatMessage(messages.title)}</SectionHeading>
      <View style={styles.actions}>
        {enabled && (
          <ErrorBoundary name="FollowingNimboUpsell">
            <NimboUpsellButton enabled ctaLocation={ctaLocation} testID="following-nimbo-upsell" />
          </ErrorBoundary>
        )}
        {sortEnabled && (
          <FollowingLiveSortMenu sortMethod={sortMethod} onSelect={onSelectSort} onExpand={onExpandSort} />
        )}
      </View>
    </View>
  );
}

/**
 * The header wraps, so a long translated title moves the actions to a second line instead of
 * squeezing them. The row padding is subtracted from the margin because it already makes up part
 * of the gap to the first row.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    marginBottom: FOLLOWING_SECTION_HEADER_GAP - FOLLOWING_ROW_VERTICAL_PADDING,
  },
  // As high as its buttons, so that the rows don't move when the upsell appears.
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 40 },
});
