import { noop } from '#app/platform';
import { channelState, useChannelState } from '#app/theatre-session';
import { deriveRestrictions } from '../room-modes';
import type { ChatRestrictionState } from '../use-chat-restriction-state';
import type { RestrictionSurfaces } from './use-restriction-surfaces';

export type ChatRestrictions = Omit<ChatRestrictionState, 'refetchAccountReasons' | 'acknowledgeWarning'> &
  Pick<RestrictionSurfaces, 'ban' | 'openBanSheet'>;

/** Until the restrictions are read, only the service enforces them. */
const UNKNOWN: ChatRestrictions = {
  checkSendGate: () => false,
  noteSent: () => noop,
  restrictions: deriveRestrictions({ lines: [], lastSentAtMs: null, nowMs: 0 }),
  activeStrike: null,
  accountReasons: [],
  followedAtMs: null,
  followSecondsRemaining: 0,
  slowModeEndsAtMs: null,
  sheet: { restriction: null, visible: false, open: noop, close: noop },
  ban: null,
  openBanSheet: noop,
};

export const chatRestrictions = channelState(UNKNOWN);

/** What keeps the viewer from chatting, as `ChatRestrictionSheets` has read it. */
export const useChatRestrictions = (): ChatRestrictions => useChannelState(chatRestrictions)[0];
