/*
 * Turns the generic permission lookup into the four flags that a reward request queue needs. The
 * hook reads them for one channel, and the wrapper component adds them to another component's
 * props. The wrapper also listens to the channel's moderation topic, so that a viewer whose role
 * changes gets fresh flags while the page stays open.
 */
import type { ComponentType } from 'react';
import * as v from 'valibot';
import type { ReadResult } from '#app/platform';
import { modLog } from '#app/pubsub/topics';
import type { ValueOf } from '#web/core-ui/theme';
import { displayNameOf, usePushedFact } from '#web/platform';
import { useChannelPermissionResults } from './channel-permissions';

export const ChannelPointsPermission = {
  ViewChannelPointsRewards: 'channel_points.rewards:view',
  ViewChannelPointsRedemptions: 'channel_points.redemptions:view',
  ManageChannelPointsRedemptions: 'channel_points.redemptions:manage',
  PauseChannelPointsReward: 'channel_points.rewards:pause',
} as const;
export type ChannelPointsPermission = ValueOf<typeof ChannelPointsPermission>;

export interface QueuePermissions {
  canViewRewards: boolean;
  canViewRedemptions: boolean;
  canManageRedemptions: boolean;
  canPauseReward: boolean;
  loading: boolean;
  refetch(): Promise<ReadResult>;
}

/** What the viewer may do in a channel's reward request queue. It doesn't follow role changes by itself. */
export function useChannelPointsQueuePermissions(channelID: string | null | undefined): QueuePermissions {
  // The rest of the result is loading and refetch, which pass through unchanged.
  const { permissions, ...query } = useChannelPermissionResults(
    channelID,
    Object.values(ChannelPointsPermission),
  );
  return {
    canViewRewards: permissions[ChannelPointsPermission.ViewChannelPointsRewards],
    canViewRedemptions: permissions[ChannelPointsPermission.ViewChannelPointsRedemptions],
    canManageRedemptions: permissions[ChannelPointsPermission.ManageChannelPointsRedemptions],
    canPauseReward: permissions[ChannelPointsPermission.PauseChannelPointsReward],
    ...query,
  };
}

/**
 * Pushed data is untyped, so its shape is checked at run time. A message without a text
 * target_user_id is ignored.
 */
const TARGETED = v.object({ target_user_id: v.string() });

/** Passes the queue permissions as props, and asks again whenever a moderator's action targets the viewer. */
export function withChannelPointsQueuePermissions<
  Props extends { channelID?: string; currentUserID?: string },
>(Component: ComponentType<Props & QueuePermissions>): ComponentType<Props> {
  function WithPermissions(props: Props) {
    const { channelID, currentUserID } = props;
    const permissions = useChannelPointsQueuePermissions(channelID);
    usePushedFact({
      topic: modLog(currentUserID, channelID).topic,
      fold({ data }, reread) {
        // The target is text after the check, so a viewer without an ID never matches.
        const targetsViewer = v.is(TARGETED, data) && data.target_user_id === currentUserID;
        // In the viewer's own channel the permissions follow from ownership, and asking again
        // could not change them.
        if (targetsViewer && currentUserID !== channelID) reread();
      },
      query: permissions,
    });
    // The permissions are spread last, so they win over incoming props of the same name, such as
    // loading.
    return <Component {...props} {...permissions} />;
  }
  WithPermissions.displayName = `WithChannelPointsQueuePermissions(${displayNameOf(Component)})`;
  return WithPermissions;
}
