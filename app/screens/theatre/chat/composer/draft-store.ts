import { create } from 'zustand';

interface ParkedDraft {
  channelLogin: string;
  draft: string;
  /** Who wrote it. What somebody wrote before they signed in is whoever's signs in. */
  author: string | undefined;
}

interface ChatDraftStore {
  /** One for the whole app. */
  parked: ParkedDraft | null;
  park(channelLogin: string, draft: string, author: string | undefined): void;
  /** Empty when nothing is kept for the channel and the viewer. */
  peek(channelLogin: string, viewerLogin: string | undefined): string;
}

/** Keeps what the viewer hasn't sent while there is no composer for it. */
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
