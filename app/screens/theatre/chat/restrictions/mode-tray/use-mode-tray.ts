import { useEffect, useRef } from 'react';
import { useTrack } from '#app/platform';
import type { ChatRestriction } from '../gate';
import { selectChatModeTray, type TrayFacts } from '../select-tray';
import type { TrayCopyContext } from '../tray-copy';

interface ChatModeTrayInput extends TrayFacts {
  channelLogin: string;
  channelID: string | undefined;
}

/** The current tray. Tracks its impression, except when it repeats the last one. */
export function useChatModeTray({ channelLogin: channel, channelID, ...facts }: ChatModeTrayInput) {
  const track = useTrack();
  const tray = selectChatModeTray(facts);
  const impressionType = tray?.impressionType;
  const lastKey = useRef<string | null>(null);
  useEffect(() => {
    const key = `${channelID}:${impressionType}`;
    if (!impressionType || !channelID || key === lastKey.current) return;
    lastKey.current = key;
    const properties = { impression_type: impressionType, channel, channel_id: channelID };
    track('viewed_chatbox_interaction', properties);
    if (impressionType === 'chat_suspension') track('enforcement_modal_impression', {});
  }, [track, impressionType, channel, channelID]);

  function trackTrayAction(): void {
    const actionType = tray?.actionType;
    if (!actionType || !channelID) return;
    track('used_chatbox_interaction', { action_type: actionType, channel, channel_id: channelID });
    if (actionType === 'chat_suspension_view_violation') {
      track('enforcement_modal_interaction', { action: 'view_violation' });
    }
  }
  return { tray, trackTrayAction };
}

interface ControllerInput extends ChatModeTrayInput {
  channelDisplayName: string;
  openSheet(restriction: ChatRestriction): void;
}

export function useChatModeTrayController({ channelDisplayName, openSheet, ...input }: ControllerInput) {
  const { tray, trackTrayAction } = useChatModeTray(input);
  const { slowModeSeconds, followerOnlyMinutes } = input.restrictions;
  const copyContext: TrayCopyContext = {
    channelDisplayName: channelDisplayName || input.channelLogin,
    slowModeSeconds,
    followerOnlyMinutes,
  };
  function onPressBanner(): void {
    if (!tray) return;
    trackTrayAction();
    openSheet(tray.restriction);
  }
  return { tray, copyContext, onPressBanner };
}
