import { buildRecFeedbackItem } from '#app/screens/discovery-feed/cards/menu';
import { FeedbackBottomSheet } from '#app/screens/discovery-feed/cards/menu/sheets';
import { MediaCardReportWizard } from '#app/screens/shared/media-cards';
import { FeedItemType } from '#app/telemetry';
import { hideChannel, unhideChannel } from './hidden-channels';
import type { LiveChannelAction } from './live-channel-row';
import type { CategoryLiveStream } from './use-category-streams';

const PAGE = 'browse';

interface ChannelActionSheetsProps {
  stream: CategoryLiveStream;
  open: LiveChannelAction | undefined;
  onClose(): void;
}

/** The sheets that a live card's options lead to. The tab holds them, since they outlive a card that they hide. */
export function ChannelActionSheets({ stream, open, onClose }: ChannelActionSheetsProps) {
  const { broadcaster, game } = stream;
  const channel = {
    channelId: broadcaster.id,
    channelDisplayName: broadcaster.displayName || broadcaster.login,
  };
  return (
    <>
      <FeedbackBottomSheet
        {...channel}
        visible={open === 'not-interested'}
        onClose={onClose}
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
      <MediaCardReportWizard
        {...channel}
        visible={open === 'report'}
        onClose={onClose}
        report={{ contentType: 'USER_REPORT' }}
        onTargetBlocked={() => hideChannel(broadcaster.id)}
      />
    </>
  );
}
