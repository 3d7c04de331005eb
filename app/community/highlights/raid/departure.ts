import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { hasErroredPath } from '#app/graphql';
import { useAppNavigationOrNull } from '#app/navigation';
import { scheduleDeadline, useLatestRef } from '#app/platform';
import { isStreamVertical } from '#app/player';
import type { RaidEvent } from '#app/pubsub';
import { hasLeftRaid } from './actions';
import { isRaidTargetOffline, RAID_TARGET_STREAM_QUERY, raidTargetStreamFormat } from './model';

const messages = defineMessages({
  offline: { id: 'Raid.targetOffline', defaultMessage: '{name} has gone offline, so the raid ends here.' },
});

export interface Departure extends RaidEvent {
  /** When the raid moves its viewers, in epoch milliseconds. */
  atMs: number;
}

/** Switches the theatre to the raid's target at `atMs`, unless the viewer has left by then or the target is offline. */
export function useRaidDeparture(
  departure: Departure | undefined,
  onSettled: (raid: Departure) => void,
): void {
  const client = useApolloClient();
  const latest = useLatestRef({
    intl: useIntl(),
    snackbar: useSnackbar(),
    navigation: useAppNavigationOrNull(),
    onSettled,
  });

  useEffect(() => {
    if (!departure) return;
    const { raidID, targetChannelID, targetLogin, targetDisplayName } = departure;
    let isCurrent = true;
    const cancel = scheduleDeadline(departure.atMs, async () => {
      const answer = await client
        .query({
          query: RAID_TARGET_STREAM_QUERY,
          variables: { id: targetChannelID },
          fetchPolicy: 'no-cache',
        })
        .catch(() => null);
      if (!isCurrent) return;
      const { intl, snackbar, navigation, onSettled } = latest.current;
      onSettled(departure);
      if (hasLeftRaid(raidID)) return;
      // A failed check doesn't mean offline: the viewer goes along, and the theatre finds out.
      const data = answer && !hasErroredPath(answer.error, ['user']) ? answer.data : undefined;
      if (data && isRaidTargetOffline(data)) {
        const message = intl.formatMessage(messages.offline, { name: targetDisplayName });
        snackbar.addSnackbar({ type: 'info', message, fullWidth: true });
        return;
      }
      const { isDualFormat, videoWidth: width, videoHeight: height } = raidTargetStreamFormat(data);
      // In place: the player stays mounted, a small player stays small, and no param of the old channel survives.
      navigation?.replaceParams({
        channelLogin: targetLogin,
        raidId: raidID,
        ...(data && { hasPortraitRendition: isStreamVertical({ isDualFormat, width, height }) }),
      });
    });
    return () => {
      isCurrent = false;
      cancel();
    };
  }, [departure, client, latest]);
}
