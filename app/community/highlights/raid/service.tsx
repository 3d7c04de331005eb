import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { noop } from '#app/platform';
import { type RaidEvent, RaidService, raidKey } from '#app/pubsub';
import { whenStorageHydrated } from '#app/storage';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  type HighlightDuration,
  lasting,
  pushHighlight,
  removeHighlight,
  useHighlightDispatch,
} from '../store';
import { hasLeftRaid, raidsLeft } from './actions';
import { type Departure, useRaidDeparture } from './departure';
import {
  JOIN_RAID_MUTATION,
  type RaidHighlightPayload,
  raidEventToAnnouncingHighlightPayload,
  randomInt,
  totalRaidSeconds,
} from './model';

/** Shows the channel's raids, joins the viewer to them and takes them along, whether or not the card is on screen. */
export function RaidHighlightService({ channelId, currentUserID }: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  const shown = useRef<{ raidID: string; viewId: string; lifetime: HighlightDuration }>(undefined);
  const [raidToJoin, setRaidToJoin] = useState<string>();
  const [departure, setDeparture] = useState<Departure>();
  useJoinOnce(currentUserID ? raidToJoin : undefined);
  useRaidDeparture(departure, ({ raidID }) => dispatch(removeHighlight(raidKey(raidID))));

  function show(payload: RaidHighlightPayload, viewId: string, lifetime?: HighlightDuration) {
    const stage = payload.isGoing ? 'going' : 'announcing';
    const event = { type: CommunityHighlightEventType.Raid, payload, stage };
    dispatch(pushHighlight(event, raidKey(payload.raidID), viewId, false, lifetime));
  }

  function onRaidStarted(raid: RaidEvent) {
    const { raidID } = raid;
    if (departure?.raidID === raidID) return;
    if (shown.current?.raidID !== raidID) {
      const lifetime = lasting(totalRaidSeconds(raid.remainingDurationSeconds));
      shown.current = { raidID, viewId: nextViewId('raid-view'), lifetime };
    }
    show(raidEventToAnnouncingHighlightPayload(raid), shown.current.viewId, shown.current.lifetime);
    if (raid.creatorID !== currentUserID) setRaidToJoin(raidID);
  }

  function onRaidEnded(raid: RaidEvent, ending: 'go' | 'cancel') {
    const { raidID } = raid;
    if (departure?.raidID === raidID) return;
    setRaidToJoin(undefined);
    // Removed first: an update in place would neither bring the card to the front nor end its old lifetime.
    dispatch(removeHighlight(raidKey(raidID)));
    // A viewer who arrived after the last announcement had no chance to leave, and stays.
    const isTakenAlong =
      ending === 'go' && currentUserID && shown.current?.raidID === raidID && !hasLeftRaid(raidID);
    if (!isTakenAlong) return;
    const jitterSeconds = randomInt(raid.transitionJitterSeconds);
    const announced = raidEventToAnnouncingHighlightPayload(raid);
    show({ ...announced, isAnnouncing: false, isGoing: true, jitterSeconds }, nextViewId('raid-view'));
    setDeparture({ ...raid, atMs: lasting(jitterSeconds).expiresAt });
  }

  return <RaidService channelId={channelId} onRaidStarted={onRaidStarted} onRaidEnded={onRaidEnded} />;
}

/**
 * Sends `JoinRaid` for each new raid id, unless the viewer has left that raid before. A failure changes nothing: the app
 * takes the viewer along all the same.
 */
function useJoinOnce(raidID: string | undefined): void {
  const client = useApolloClient();
  useEffect(() => {
    let isCurrent = true;
    void whenStorageHydrated(raidsLeft).then(() => {
      if (!isCurrent || !raidID || hasLeftRaid(raidID)) return;
      client.mutate({ mutation: JOIN_RAID_MUTATION, variables: { input: { raidID } } }).catch(noop);
    });
    return () => {
      isCurrent = false;
    };
  }, [raidID, client]);
}
