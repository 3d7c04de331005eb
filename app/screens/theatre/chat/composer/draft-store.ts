import { create } from 'zustand';
import { getViewerIdentity } from '#app/platform';

interface ParkedDraft {
  channelLogin: string;
  draft: string;
  /** Who wrote it. What somebody wrote before they signed in is whoever's signs in. */
  viewer: string | undefined;
}

interface ChatDraftStore {
  /** One for the whole app. */
  parked: ParkedDraft | null;
  park(channelLogin: string, draft: string): void;
  /** Empty when nothing is kept for the channel and the viewer. */
  peek(channelLogin: string): string;
}

/** Keeps what the viewer hasn't sent while there is no composer for it. */
export const useChatDraftStore = create<ChatDraftStore>((set, get) => ({
  parked: null,
  park(channelLogin, draft) {
    if (draft) set({ parked: { channelLogin, draft, viewer: getViewerIdentity().login } });
    else if (get().parked?.channelLogin === channelLogin) set({ parked: null });
  },
  peek(channelLogin) {
    const { parked } = get();
    if (parked?.channelLogin !== channelLogin) return '';
    return !parked.viewer || parked.viewer === getViewerIdentity().login ? parked.draft : '';
  },
}));
