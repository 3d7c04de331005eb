import { create } from 'zustand';

interface ParkedDraft {
  channelLogin: string;
  draft: string;
  /** The draft's author. A draft written while signed out passes to whoever signs in. */
  author: string | undefined;
}

interface ChatDraftStore {
  /** The single parked draft of the app. */
  parked: ParkedDraft | null;
  /** The latest `discard`, for a composer that has restored the draft already. */
  discarded: { channelLogin: string; draft: string } | null;
  park(channelLogin: string, draft: string, author: string | undefined): void;
  /** Parks a message that failed to send after its composer had unmounted, unless a newer draft is parked there. */
  giveBack(channelLogin: string, draft: string, author: string | undefined): void;
  /** Drops a draft that was sent after its composer had parked it. */
  discard(channelLogin: string, draft: string): void;
  /** Returns the draft kept for the channel and the viewer; empty without one. */
  peek(channelLogin: string, viewerLogin: string | undefined): string;
}

/** Keeps an unsent draft while no composer is mounted. */
export const useChatDraftStore = create<ChatDraftStore>((set, get) => ({
  parked: null,
  discarded: null,
  park(channelLogin, draft, author) {
    if (draft) set({ parked: { channelLogin, draft, author } });
    else if (get().parked?.channelLogin === channelLogin) set({ parked: null });
  },
  giveBack(channelLogin, draft, author) {
    if (get().parked?.channelLogin !== channelLogin) set({ parked: { channelLogin, draft, author } });
  },
  discard(channelLogin, draft) {
    const { parked } = get();
    const isParked = parked?.channelLogin === channelLogin && parked.draft === draft;
    set({ discarded: { channelLogin, draft }, parked: isParked ? null : parked });
  },
  peek(channelLogin, viewerLogin) {
    const { parked } = get();
    if (parked?.channelLogin !== channelLogin) return '';
    return !parked.author || parked.author === viewerLogin ? parked.draft : '';
  },
}));
