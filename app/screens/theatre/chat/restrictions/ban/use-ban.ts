import { useQuery } from '@apollo/client/react';
import { useMemo, useState } from 'react';
import { clock, useDeadline } from '#app/platform';
import type { ActiveStrike } from '../gate';
import { LAST_UNBAN_REQUEST_QUERY, selectUnbanRequestState } from '../unban-requests';
import { type BannedSurface, selectBannedSurface } from './surface';

export interface Ban extends BannedSurface {
  /** Whether the form may open now. Unlike `appealFormAvailable`, it turns true when a cooldown runs out. */
  canRequestUnban: boolean;
  /** Whether the request's state has loaded, or failed to. */
  isSettled: boolean;
  /** The other channel of the shared chat that gave the ban. */
  otherChannelName: string | undefined;
  /** The moderator's note on the last request. */
  resolverMessage: string | null;
}

/** The viewer's ban and what they can do about it; null when the strike is no ban. */
export function useBan(strike: ActiveStrike | null, channelID: string | undefined): Ban | null {
  const isBanned = strike?.type === 'ban';
  const otherChannelName = isBanned ? strike.channelName : undefined;
  const isCollaboratorBan = otherChannelName !== undefined;
  const { data, error } = useQuery(LAST_UNBAN_REQUEST_QUERY, {
    variables: { channelID: channelID ?? '' },
    fetchPolicy: 'cache-and-network',
    skip: !isBanned || isCollaboratorBan || !channelID,
  });
  const bannedAtMs = strike?.createdAtMs ?? null;
  const state = useMemo(
    () => (isBanned && data ? selectUnbanRequestState(data, bannedAtMs) : null),
    [isBanned, data, bannedAtMs],
  );
  const isSettled = isCollaboratorBan || Boolean(data ?? error);

  const cooldownEndsAtMs = state?.cooldownEndsAtMs ?? null;
  const [passedDeadline, setPassedDeadline] = useState<number | null>(null);
  useDeadline(cooldownEndsAtMs, () => setPassedDeadline(cooldownEndsAtMs));

  // The value is published to the composer, which renders again for each new one.
  return useMemo(() => {
    if (!isBanned) return null;
    const surface = selectBannedSurface({
      isCollaboratorBan,
      state,
      // After a failed query the form is offered, and the service decides.
      unbanEligibilityResolved: state !== null,
      channelID,
      appealStateSettled: isSettled,
      coverDrawn: true,
    });
    const { status } = surface.cover;
    const isCooldownOver =
      status.kind === 'cooldown' && (status.endsAtMs === passedDeadline || status.endsAtMs <= clock().now());
    return {
      ...surface,
      canRequestUnban: isCooldownOver || surface.appealFormAvailable === true,
      isSettled,
      otherChannelName,
      resolverMessage: state?.lastUnbanRequest?.resolverMessage ?? null,
    };
  }, [isBanned, isCollaboratorBan, otherChannelName, state, channelID, isSettled, passedDeadline]);
}
