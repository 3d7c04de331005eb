import { useEffect, useRef } from 'react';
import { useTrack } from '#app/platform';
import type { ChatRestriction } from '../gate';
import type { RoomModeRestrictions } from '../room-modes';
import { roomModeImpressionType } from '../select-tray';

interface ImpressionInput {
  visible: boolean;
  active: ChatRestriction;
  restrictions: RoomModeRestrictions;
  channelLogin: string;
  channelID: string | undefined;
}

/** Tracks a room mode's sheet once per showing. */
export function useRestrictionImpression(input: ImpressionInput): void {
  const { visible, active, restrictions, channelLogin: channel, channelID = '' } = input;
  const track = useTrack();
  const type = active.kind === 'roomMode' ? roomModeImpressionType(active.reason, restrictions) : null;
  const isReported = useRef(false);
  useEffect(() => {
    if (!visible) isReported.current = false;
    if (!visible || !type || isReported.current) return;
    isReported.current = true;
    track('viewed_chatbox_interaction', { impression_type: type, channel, channel_id: channelID });
  }, [visible, track, type, channel, channelID]);
}
