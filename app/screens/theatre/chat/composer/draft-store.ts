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
  park(channelLogin: string, draft: string, author: string | undefined): void;
  /** Empty when nothing is kept for the channel and the viewer. */
  peek(channelLogin: string, viewerLogin: string | undefined): string;
}

/** Keeps an unsent draft while no composer is mounted. */
export const useChatDraftStore = create<ChatDraftStore>((set, get) => ({
  parked: null,
  park(channelLogin, draft, author) {
    if (draft) set({ parked: { channelLogin, draft, author } });
    else if (get().parked?.channelLogin === channelLogin) set({ parked: null });
  },
  peek(channelLogin, viewerLogin) {
    const { parked } = get();
    if (parked?.channelLogin !== channelLogin) return '';
    return !parked.author || parked.author === viewerLogin ? parked.draft : '';
  },
}));
