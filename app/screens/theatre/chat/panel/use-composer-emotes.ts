import { useEffect } from 'react';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext } from '../room';

/**
 * Lets chat mark the emotes in the viewer's own lines, and keeps a picker session while the picker is open.
 * Returns the composer's props for that session and for the emote history.
 */
export function useComposerEmotes(isPickerOpen: boolean) {
  const { chatStore } = useTheatreChatCoordinationContext();
  const { emotesByToken, syncEmotePickerSession, ...composerProps } = useChatInputData((data) => ({
    emotesByToken: data.emotesByToken,
    syncEmotePickerSession: data.syncEmotePickerSession,
    getEmotePickerSID: data.getEmotePickerSID,
    onEmotesSent: data.recordSentEmotes,
  }));
  useEffect(() => chatStore.getState().setEmoteTokenMap(emotesByToken), [chatStore, emotesByToken]);
  useEffect(() => syncEmotePickerSession(isPickerOpen), [syncEmotePickerSession, isPickerOpen]);
  return composerProps;
}
