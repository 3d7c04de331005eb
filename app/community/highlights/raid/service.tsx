import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { hasErroredPath } from '#app/graphql';
import { useBlockedUserIds } from '#app/graphql/viewer';
import { useAppNavigationOrNull } from '#app/navigation';
import {
  accessibility,
  clock,
  holdRequestsAbout,
  scheduleDeadline,
  useLatestRef,
  type ViewerId,
} from '#app/platform';
import { isStreamVertical } from '#app/player';
import { type RaidEvent, RaidService, raidKey } from '#app/pubsub';
import { useViewerStorage, whenStorageSettled } from '#app/storage';
import type { EntryTexts, EventsBarInput } from '../../events-bar';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  type HighlightDuration,
  type HighlightInput,
  lasting,
  useHighlightStack,
} from '../store';
import { changeParticipation, hasLeftRaid, raidMessages, raidsLeft } from './actions';
import {
  isRaidTargetOffline,
  pickDepartureTime,
  RAID_TARGET_STREAM_QUERY,
  type RaidHighlightPayload,
  raidTargetStreamFormat,
  runAtJoinTime,
  totalRaidSeconds,
} from './model';

const messages = defineMessages({
  announcement: { id: 'Xzp8Pf', defaultMessage: 'Raid starting soon!' },
  offline: { id: 'Raid.targetOffline', defaultMessage: '{name} has gone offline, so the raid ends here.' },
});

/** The stage in which card and entry stand for the same, so that hiding one hides both. */
const ANNOUNCING = 'announcing';

const raidLifetime = (raid: RaidEvent): HighlightDuration =>
  lasting(totalRaidSeconds(raid.remainingDurationSeconds));

export const raidCard = (
  payload: RaidHighlightPayload,
  viewUUID: string,
  lifetime?: HighlightDuration,
): HighlightInput => ({
  id: raidKey(payload.raidID),
  viewUUID,
  event: {
    type: CommunityHighlightEventType.Raid,
    payload,
    stage: payload.isGoing ? 'going' : ANNOUNCING,
  },
  ...lifetime,
});

export const raidEntry = (
  payload: RaidEvent,
  texts: EntryTexts,
  { startedAt, expiresAt } = raidLifetime(payload),
): EventsBarInput<'raid'> => ({
  ...texts,
  id: raidKey(payload.raidID),
  type: 'raid',
  payload,
  stage: ANNOUNCING,
  countdown: { startTimeMs: startedAt, durationMs: expiresAt - startedAt },
  expiresAt,
});

interface ShownRaid {
  raidID: string;
  viewId: string;
  lifetime: HighlightDuration;
  displayText: string;
}

/** Shows the raids that leave the channel, joins the viewer to them and takes them along. */
export function RaidHighlightService({ channelId, currentUserID, bar }: HighlightServiceProps) {
  const { formatMessage } = useIntl();
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const shown = useRef<ShownRaid>(undefined);
  const [raidToJoin, setRaidToJoin] = useState<string>();
  const [departure, setDeparture] = useState<Departure>();
  const blockedIds = useBlockedUserIds(currentUserID != null);
  const isToBlocked = ({ targetChannelID, creatorID }: RaidEvent) =>
    blockedIds.has(targetChannelID) && creatorID !== currentUserID;
  useJoinOnce(currentUserID, raidToJoin);
  useRaidDeparture(currentUserID, departure, isToBlocked, ({ raidID }) =>
    stack.removeHighlight(raidKey(raidID)),
  );
  // A viewer who stays keeps the last departure, also during the next raid.
  useDeclined(raidToJoin ?? departure?.raidID);

  /** The viewer stays, and hears no more of the raid: it leads to somebody whom they have blocked. */
  function dropRaid(raidID: string) {
    shown.current = undefined;
    setRaidToJoin(undefined);
    bar?.removeEvent(raidKey(raidID));
    stack.removeHighlight(raidKey(raidID));
  }

  /** A raid is announced over and over, mostly with the same facts. */
  function onRaidStarted(raid: RaidEvent) {
    const { raidID, viewerCount: count, targetDisplayName: name } = raid;
    if (departure?.raidID === raidID) return;
    if (isToBlocked(raid)) return dropRaid(raidID);
    const known = shown.current?.raidID === raidID ? shown.current : null;
    const displayText = formatMessage(raidMessages.raidingInBar, { name, count });
    if (known?.displayText === displayText) return;
    const lifetime = known?.lifetime ?? raidLifetime(raid);
    const viewId = known?.viewId ?? nextViewId('raid-view');
    shown.current = { raidID, viewId, lifetime, displayText };

    // A raid can outlast its card and its entry. Neither comes back for another number of viewers.
    if (lifetime.expiresAt > clock().now())
      stack.pushHighlight(raidCard({ ...raid, isGoing: false }, viewId, lifetime));
    const announcementText = formatMessage(messages.announcement);
    const entry = raidEntry(raid, { channelId, announcementText, displayText }, lifetime);
    if (known) bar?.updateEvent(entry);
    else {
      bar?.pushEvent(entry);
      accessibility().announce(`${announcementText} ${displayText}`);
    }
    if (raid.creatorID !== currentUserID) setRaidToJoin(raidID);
  }

  function onRaidEnded(raid: RaidEvent, ending: 'go' | 'cancel') {
    const { raidID } = raid;
    bar?.removeEvent(raidKey(raidID));
    if (departure?.raidID === raidID) return;
    setRaidToJoin(undefined);
    // Removed first: an update in place would neither bring the card to the front nor end its old lifetime.
    stack.removeHighlight(raidKey(raidID));
    // A viewer who arrived after the last announcement had no chance to leave, and stays.
    const isTakenAlong =
      ending === 'go' &&
      currentUserID &&
      shown.current?.raidID === raidID &&
      !hasLeftRaid(currentUserID, raidID) &&
      !isToBlocked(raid);
    if (!isTakenAlong) return;
    stack.pushHighlight(raidCard({ ...raid, isGoing: true }, nextViewId('raid-view')));
    setDeparture({ ...raid, atMs: pickDepartureTime(raid) });
  }

  return <RaidService channelId={channelId} onRaidStarted={onRaidStarted} onRaidEnded={onRaidEnded} />;
}

/** How long a raid that the viewer has left keeps its place, so that they can join it again. */
const SECOND_THOUGHT_MS = 4000;

/** Tells the stack whether the viewer has left the raid. Then other events no longer wait behind it. */
function useDeclined(raidID: string | undefined): void {
  const { setDeclined } = useHighlightStack();
  const { value: left } = useViewerStorage(raidsLeft);
  const hasLeft = raidID !== undefined && left[raidID] === true;
  useEffect(() => {
    if (!raidID) return;
    if (!hasLeft) {
      setDeclined(raidKey(raidID), false);
      return;
    }
    const timer = clock().setTimeout(() => setDeclined(raidKey(raidID), true), SECOND_THOUGHT_MS);
    return () => clock().clearTimeout(timer);
  }, [raidID, hasLeft, setDeclined]);
}

/**
 * Sends `JoinRaid` for each new raid id, unless the viewer has left that raid before. A failure changes nothing: the app
 * takes the viewer along all the same.
 */
function useJoinOnce(viewerId: ViewerId, raidID: string | undefined): void {
  const client = useApolloClient();
  useEffect(() => {
    if (!viewerId || !raidID) return;
    return runAtJoinTime(async () => {
      await whenStorageSettled(raidsLeft.of(viewerId));
      if (!hasLeftRaid(viewerId, raidID)) void changeParticipation(client, raidID, true);
    });
  }, [viewerId, raidID, client]);
}

interface Departure extends RaidEvent {
  /** When the raid moves its viewers, in epoch milliseconds. */
  atMs: number;
}

/**
 * Switches the theatre to the raid's target at `atMs`, unless the viewer has left or blocked the target by then, or the
 * target is offline.
 */
function useRaidDeparture(
  viewerId: ViewerId,
  departure: Departure | undefined,
  isToBlocked: (raid: RaidEvent) => boolean,
  onSettled: (raid: Departure) => void,
): void {
  const client = useApolloClient();
  const latest = useLatestRef({
    intl: useIntl(),
    snackbar: useSnackbar(),
    navigation: useAppNavigationOrNull(),
    viewerId,
    isToBlocked,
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
      const { intl, snackbar, navigation, viewerId, isToBlocked, onSettled } = latest.current;
      onSettled(departure);
      if (hasLeftRaid(viewerId, raidID) || isToBlocked(departure)) return;
      // A failed check doesn't mean offline: the viewer goes along, and the theatre finds out.
      const data = answer && !hasErroredPath(answer.error, ['user']) ? answer.data : undefined;
      if (data && isRaidTargetOffline(data)) {
        const message = intl.formatMessage(messages.offline, { name: targetDisplayName });
        snackbar.addSnackbar({ type: 'info', message, fullWidth: true });
        return;
      }
      const { isDualFormat, videoWidth: width, videoHeight: height } = raidTargetStreamFormat(data);
      holdRequestsAbout([targetChannelID, targetLogin]);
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
