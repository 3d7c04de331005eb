import type { HostedSheetProps } from '#app/components';
import { UnfollowConfirmation } from '#app/follow/button';
import { useObstructCards } from '../card-kit';
import { FEED_TAB_INDEX } from '../model';

interface UnfollowSheetProps extends HostedSheetProps {
  displayName: string;
  feedTab: number;
  onConfirm(): void;
}

/** Asks before a card's follow button unfollows. */
export function UnfollowSheet({ displayName, feedTab, ...sheet }: UnfollowSheetProps) {
  // A clip that played on could end, and move the feed under the sheet.
  useObstructCards(sheet.visible && feedTab === FEED_TAB_INDEX.clips);
  return <UnfollowConfirmation {...sheet} channelDisplayName={displayName} testID="feed-unfollow" />;
}
