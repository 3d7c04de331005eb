import { create } from 'zustand';
import { onViewerLeave } from '#app/platform';

interface SubOnlySession {
  /** The logins of the channels whose preview notice the viewer dismissed in this run of the app. */
  dismissedChannels: ReadonlySet<string>;
  dismiss(channelLogin: string): void;
  resetDismissals(): void;
}

export const useSubOnlySessionStore = create<SubOnlySession>((set, get) => ({
  dismissedChannels: new Set(),
  dismiss(channelLogin) {
    const { dismissedChannels } = get();
    if (!dismissedChannels.has(channelLogin))
      set({ dismissedChannels: new Set(dismissedChannels).add(channelLogin) });
  },
  resetDismissals: () => set({ dismissedChannels: new Set() }),
}));
onViewerLeave(useSubOnlySessionStore.getState().resetDismissals);

export const useSubOnlyDismissed = (channelLogin: string): boolean =>
  useSubOnlySessionStore((session) => session.dismissedChannels.has(channelLogin));
