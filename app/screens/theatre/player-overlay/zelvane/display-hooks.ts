import { useEffect } from 'react';
import { present } from '#app/community/zelvane/model';
import { useSecondsLeft } from '#app/components';
import { clock, useKeyedState, useLatestRef, useTrack } from '#app/platform';
import { channelState, useChannelState } from '#app/theatre-session';
import type { ZelvaneOverlayState } from './overlay-state';

const TICK_MS = 60_000;

interface CondensedZelvaneDisplay {
  visible: boolean;
  pillDefault: boolean;
  /** The train or the approach that is shown. */
  announcedID: string;
}

/** What has shrunk last. The display leaves for an ad, a rotation or the small player, and returns without a banner. */
const shrunkID = channelState('');

/** Banner or pill, by the viewer's choice. Each approach and each train starts from the default. */
export function useCondensedZelvaneDisplayState(display: CondensedZelvaneDisplay) {
  const { visible, pillDefault, announcedID } = display;
  const [lastShrunkID, setShrunkID] = useChannelState(shrunkID);
  const isPill = pillDefault || lastShrunkID === announcedID;
  const [mode, setMode] = useKeyedState<'pill' | 'banner'>(
    visible && announcedID,
    isPill ? 'pill' : 'banner',
  );
  function shrink(): void {
    setMode('pill');
    setShrunkID(announcedID);
  }
  return { displayState: visible ? mode : ('hidden' as const), shrink, expand: () => setMode('banner') };
}

function roundedSecondsUntil(expiresAt: string | undefined): number | undefined {
  const ms = Date.parse(expiresAt ?? '') - clock().now();
  return Number.isNaN(ms) ? undefined : Math.max(0, Math.round(ms / 1000));
}

/** The seconds until `expiresAt`, updated once a minute. */
export const useZelvaneSecondsRemaining = (expiresAt: string | undefined): number | undefined =>
  useSecondsLeft(Date.parse(expiresAt ?? ''), TICK_MS);

/** Tracks an impression for each new state of a train. */
export function useZelvaneBannerImpression(
  channelID: string | undefined,
  overlay: ZelvaneOverlayState,
): void {
  const track = useTrack();
  const latest = useLatestRef(overlay);
  const { trainID = '', state } = overlay;
  useEffect(() => {
    if (state === 'inactive') return;
    const { level, allTimeHighState, expiresAt, sharedInitiatorChannelID: initiator } = latest.current;
    track('zelvane_banner_impression', {
      channel_id: channelID ?? '',
      train_id: trainID,
      current_level: String(level),
      zelvane_status: state,
      ...present({
        all_time_high_status: allTimeHighState,
        zelvane_seconds_remaining: roundedSecondsUntil(expiresAt),
        shared_zelvane_channel_status: initiator && (initiator === channelID ? 'initiator' : 'collaborator'),
      }),
    });
  }, [track, channelID, trainID, state, latest]);
}
