import { useEffect, useRef } from 'react';
import { useTrack } from '#app/platform';
import type { ZelvanePayload } from '../../kernel';
import { present } from '../model';

function sharedChannelStatusOf({ sharedInitiatorChannelID: initiator, channelID }: ZelvanePayload) {
  if (!initiator) return null;
  return initiator === channelID ? 'initiator' : 'collaborator';
}

/** Tracks the banner for each new status of a train, and a celebration for each level-up. */
export function useZelvaneImpressions(payload: ZelvanePayload): void {
  const track = useTrack();
  const tracked = useRef({ banner: '', celebration: '' });

  useEffect(() => {
    const { zelvaneID, level, zelvaneStatus } = payload;
    const train = { channel_id: payload.channelID, train_id: zelvaneID };

    const status = payload.postEndPhase ? 'complete' : zelvaneStatus;
    const banner = `${zelvaneID}#${status}`;
    if (banner !== tracked.current.banner) {
      tracked.current.banner = banner;
      track('zelvane_banner_impression', {
        ...train,
        current_level: String(level),
        zelvane_status: status,
        chat_visibility_status: 'visible',
        ...present({
          all_time_high_status: payload.allTimeHighState || null,
          zelvane_seconds_remaining: payload.remainingSeconds,
          shared_zelvane_channel_status: sharedChannelStatusOf(payload),
        }),
      });
    }

    const celebration = `${zelvaneID}#${level}`;
    if (zelvaneStatus === 'level_up' && celebration !== tracked.current.celebration) {
      tracked.current.celebration = celebration;
      track('zelvane_celebration_impression', {
        ...train,
        zelvane_level: `level_${level}_complete`,
        animation_type: 'no_animation',
        channel_treatment: 'Control',
      });
    }
  }, [track, payload]);
}
