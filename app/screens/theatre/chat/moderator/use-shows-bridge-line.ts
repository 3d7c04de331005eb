import type { ChatLineEntry } from '#app/chat';
import { type ChatSettings, isVodeDerQueueable, useTheatreChatCoordinationContext } from '../room';

/** The transcript's `showsBridgeLine`: held messages are for moderators only, and follow their filters. */
export function useShowsBridgeLine(settings: ChatSettings): (entry: ChatLineEntry) => boolean {
  const { isModerator } = useTheatreChatCoordinationContext();
  return ({ line }) => line.type !== 'vodeder' || (isModerator && isVodeDerQueueable(line, settings));
}
