import { create } from 'zustand';
import { getUniqueID, noop, type ViewerId } from '#app/platform';
import { markFollowNudgeDismissed } from './dismissed';
import { type FollowCalloutVariant, pickRandomFollowCalloutVariant } from './variants';

export type UserEndReason = 'dismiss' | 'back' | 'follow';

export interface Display {
  channelID: string;
  variant: FollowCalloutVariant;
}

export interface EndedDisplay extends Display {
  endWith: UserEndReason | 'unmount' | 'metadata_collapse';
}

interface RecommendedFollowsState {
  /** The id of the channel that the callout is presented for. */
  presentationKey: string | null;
  variant: FollowCalloutVariant | null;
  shown: Display | null;
  pendingEndReason: { channelID: string; reason: UserEndReason } | null;
  /** The theatre session in which a display last ended. */
  shownForSession: string | null;
  /** A new key picks a new variant. */
  syncPresentation(key: string | null): void;
  /** Returns null while a display is already running, so that each one is tracked once. */
  beginDisplay(): Display | null;
  endDisplay(unmounting: boolean, sessionId: string | null): EndedDisplay | null;
  setPendingEndReason(reason: UserEndReason): void;
  dismiss(channelId: string, viewerId: ViewerId): void;
  resetForTest(): void;
}

const INITIAL = {
  presentationKey: null,
  variant: null,
  shown: null,
  pendingEndReason: null,
  shownForSession: null,
};

/** The one follow callout of all theatres. */
export const useRecommendedFollowsStore = create<RecommendedFollowsState>((set, get) => ({
  ...INITIAL,
  syncPresentation(key) {
    if (key === get().presentationKey) return;
    set({ presentationKey: key, variant: key === null ? null : pickRandomFollowCalloutVariant() });
  },
  beginDisplay() {
    const { shown, presentationKey, variant } = get();
    if (shown || presentationKey === null || variant === null) return null;
    set({ shown: { channelID: presentationKey, variant } });
    return get().shown;
  },
  endDisplay(unmounting, sessionId) {
    const { shown, pendingEndReason: pending, shownForSession } = get();
    if (!shown) return null;
    set({ shown: null, pendingEndReason: null, shownForSession: sessionId ?? shownForSession });
    if (pending?.channelID === shown.channelID) return { ...shown, endWith: pending.reason };
    return { ...shown, endWith: unmounting ? 'unmount' : 'metadata_collapse' };
  },
  setPendingEndReason(reason) {
    const { shown } = get();
    if (shown) set({ pendingEndReason: { channelID: shown.channelID, reason } });
  },
  // If the write fails, the callout shows once more in a later theatre.
  dismiss: (channelId, viewerId) => void markFollowNudgeDismissed(channelId, viewerId).catch(noop),
  resetForTest: () => set(INITIAL),
}));

const sessionIds = new WeakMap<object, string>();

/** Returns an id for the session token, always the same one for the same token. */
export function theatreSessionId(token: object | null): string | null {
  if (!token) return null;
  const id = sessionIds.get(token) ?? getUniqueID();
  sessionIds.set(token, id);
  return id;
}
