import type { HostedSheetProps } from '#app/components';
import { ReportWizard } from '#app/portal/report';
import { buildRecFeedbackItem } from '#app/screens/discovery-feed/cards/menu';
import { FeedbackBottomSheet } from '#app/screens/discovery-feed/cards/menu/sheets';
import { hideChannel, unhideChannel } from '#app/screens/shared/hidden-channels';
import { FeedItemType } from '#app/telemetry';
import type { CategoryLiveStream } from './use-category-streams';

const PAGE = 'browse';

type ChannelSheetProps = HostedSheetProps & { stream: CategoryLiveStream };

const nameOf = ({ broadcaster }: CategoryLiveStream) => broadcaster.displayName || broadcaster.login;

function NotInterestedSheet({ stream, ...sheet }: ChannelSheetProps) {
  const { broadcaster, game } = stream;
  return (
    <FeedbackBottomSheet
      {...sheet}
      channelId={broadcaster.id}
      channelDisplayName={nameOf(stream)}
      itemId={broadcaster.id}
      itemType={FeedItemType.LIVESTREAM}
      feedLocation="MOBILE_BROWSE_LIVE"
      sourceItemPage={PAGE}
      recFeedbackItem={buildRecFeedbackItem('stream', {
        broadcaster,
        game,
        broadcastId: stream.id,
        trackingLocation: PAGE,
      })}
      onHidden={() => hideChannel(broadcaster.id)}
      onUndo={() => unhideChannel(broadcaster.id)}
    />
  );
}

const ReportSheet = ({ stream, ...sheet }: ChannelSheetProps) => (
  <ReportWizard
    {...sheet}
    contentType="USER_REPORT"
    targetUserID={stream.broadcaster.id}
    channelDisplayName={nameOf(stream)}
  />
);

/** The sheets that a live card's options lead to. */
export const CHANNEL_ACTION_SHEETS = { 'not-interested': NotInterestedSheet, report: ReportSheet };

export type LiveChannelAction = keyof typeof CHANNEL_ACTION_SHEETS;
