/*
 * Offers two menu entries: one for the channel's reward requests, one that opens shield mode in a
 * popout. The first depends on queue permissions and on channel points data, so it is wrapped in a
 * permission check and rendered inside `ChannelPointsProvider`; the second needs just the
 * channel's login.
 */
import { DropDownMenuItem } from '#web/core-ui/menus';
import { formatMessage, usePageStore } from '#web/platform';
import { ChannelPointsProvider } from '../../community-points';
import {
  ChannelPointsUIContext,
  withChannelPointsQueuePermissions,
} from '../../community-points/request-queue';
import type { ModeratedChannel } from '../page-states';
import { openShieldModePopout, RewardRequestsMenuItem } from '../popouts';

// The wrapper refetches the permissions on a role change; the entry reads the same cached answer.
const RewardRequests = withChannelPointsQueuePermissions<ModeratedChannel & { currentUserID?: string }>(
  function RewardRequests({ channelID, channelLogin }) {
    // `currentUserID` is in the prop type but isn't read here; the entry itself needs just the
    // channel.
    return (
      <RewardRequestsMenuItem
        channelID={channelID}
        channelLogin={channelLogin}
        uiContext={ChannelPointsUIContext.ModView}
      />
    );
  },
);

export function ToolsWidget(channel: ModeratedChannel) {
  // Undefined while nobody is signed in, which the optional prop allows.
  const currentUserID = usePageStore((state) => state.currentUser?.id);
  return (
    <div>
      <ChannelPointsProvider channelLogin={channel.channelLogin}>
        <RewardRequests {...channel} currentUserID={currentUserID} />
      </ChannelPointsProvider>
      <DropDownMenuItem
        label={formatMessage('Shield mode', { _: 'ToolsWidget' })}
        actionIcon="Popout"
        onClick={() => openShieldModePopout(channel.channelLogin)}
      />
    </div>
  );
}
