import { useIntl } from 'react-intl';
import { useTimeoutCountdown } from '#app/components';
import { useOverlayFollowAction } from '#app/follow/button';
import { useChannel } from '#app/theatre-session';
import { type ChatRestrictionState, roomModeBlocksInput } from '../restrictions';
import { composerHint } from './composer-hint';
import { RestrictionNotice } from './restriction-notice';

/** A longer timeout is counted by the minute. */
const COARSE_ABOVE_SECONDS = 300;

/** What the viewer's restrictions change about the composer. */
export function useComposerRestriction(restriction: ChatRestrictionState, skipSubsOnly: boolean) {
  const channel = useChannel();
  const intl = useIntl();
  const onFollow = useOverlayFollowAction({
    channelId: channel.id,
    channelDisplayName: channel.displayName,
    isLive: true,
    setOptimisticFollowing: channel.viewer.setOptimisticFollowing,
    onRequireLogin: channel.requireLogin,
  });
  const { activeStrike, restrictions, followSecondsRemaining, sheet } = restriction;
  const waitEndsAtMs = activeStrike
    ? activeStrike.endsAtMs
    : followSecondsRemaining && restrictions.followerOnlyMinutes !== null && restriction.followedAtMs
      ? restriction.followedAtMs + restrictions.followerOnlyMinutes * 60_000
      : null;
  const { secondsRemaining } = useTimeoutCountdown(waitEndsAtMs, {
    coarseAboveSeconds: COARSE_ABOVE_SECONDS,
  });
  return {
    isBlocked:
      activeStrike !== null || roomModeBlocksInput(restrictions, followSecondsRemaining, skipSubsOnly),
    hint: composerHint(intl, restriction, channel.displayName, secondsRemaining),
    /** The banner above the composer that names the restriction. */
    modeTray: null,
    notice: sheet.visible && (
      <RestrictionNotice state={restriction} channelName={channel.displayName} onFollow={onFollow} />
    ),
  };
}
