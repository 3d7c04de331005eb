import type { ActiveChatter } from '#app/chat';

/** The candidates for a mention, most recent chatter first. */
export function buildActiveChatters(
  messages: readonly { username: string; displayName: string }[],
): (prefix: string, limit: number) => ActiveChatter[] {
  const chatters = new Map<string, ActiveChatter>();
  for (const { username, displayName } of [...messages].reverse()) {
    if (username && !chatters.has(username)) chatters.set(username, { login: username, displayName });
  }
  const all = [...chatters.values()];
  return (prefix, limit) => {
    const wanted = prefix.toLowerCase();
    const begins = (name: string | undefined) => (name ?? '').toLowerCase().startsWith(wanted);
    return all.filter(({ login, displayName }) => begins(login) || begins(displayName)).slice(0, limit);
  };
}

/** What the tray above the composer's input changes about sending. */
export interface MessageTrayBehaviour {
  /** The text goes to the tray, not to chat. */
  routesSend: boolean;
  allowEmptyMessage?: true;
  disableZibs: boolean;
  disableCommands: boolean;
  bypassesSubsOnly: boolean;
}

export function resolveMessageTray(state: {
  hasInputReward: boolean;
  isThreadOpen: boolean;
  hasReplyTarget: boolean;
  hasResubShare: boolean;
  /** True for a share that can't be sent without a text, unlike a resub. */
  hasMessageShare?: boolean;
  isSubOnlyBypassReward?: boolean;
}): MessageTrayBehaviour | null {
  const isReward = state.hasInputReward && !state.isThreadOpen;
  const isReplying = state.hasReplyTarget || state.isThreadOpen;
  const routesSend = isReward || state.hasResubShare || state.hasMessageShare === true;
  if (!routesSend && !isReplying) return null;
  return {
    routesSend,
    ...(state.hasResubShare && { allowEmptyMessage: true }),
    disableZibs: routesSend,
    disableCommands: isReward || isReplying,
    bypassesSubsOnly: isReward && state.isSubOnlyBypassReward === true,
  };
}

/** Points of the message region that the keyboard covers, not counting the composer's own bottom inset. */
export const resolveMessageRegionKeyboardInset = (region: {
  enabled: boolean;
  keyboardOverlap: number;
  composerBottomInset: number;
}): number => (region.enabled ? Math.max(0, region.keyboardOverlap - region.composerBottomInset) : 0);
