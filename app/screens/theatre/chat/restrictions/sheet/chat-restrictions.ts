import { noop } from '#app/platform';
import { channelState, useChannelState, useChannelStatePart } from '#app/theatre-session';
import { deriveRestrictions } from '../room-modes';
import type { ChatRestrictionState } from '../use-chat-restriction-state';
import type { ChatRulesGate } from './chat-rules';
import type { RestrictionSurfaces } from './use-restriction-surfaces';

export interface ChatRestrictions
  extends Omit<ChatRestrictionState, 'findRestriction' | 'refetchAccountReasons' | 'acknowledgeWarning'>,
    Pick<RestrictionSurfaces, 'ban' | 'openBanSheet'> {
  rules: Pick<ChatRulesGate, 'isPending' | 'gate'>;
  /** Whether a restriction or the channel's rules hold back what the viewer sends now. */
  isHeldBack(): boolean;
  /**
   * Everything that goes into chat without the composer asks this first. Returns true when it is held back, after showing
   * why. `resume` runs if the viewer then accepts the rules.
   */
  holdBack(resume: () => void): boolean;
}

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
  rules: { isPending: false, gate: () => false },
  isHeldBack: () => false,
  holdBack: () => false,
};

export const chatRestrictions = channelState(UNKNOWN);

/** What keeps the viewer from chatting, as `ChatRestrictionSheets` has read it. */
export const useChatRestrictions = (): ChatRestrictions => useChannelState(chatRestrictions)[0];

export const useIsViewerBanned = (): boolean =>
  useChannelStatePart(chatRestrictions, ({ ban }) => ban !== null);
