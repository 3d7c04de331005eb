import { createViewerStore } from '#app/platform';

interface SubOnlySession {
  /** The logins of the channels whose preview notice the viewer dismissed in this run of the app. */
  dismissedChannels: ReadonlySet<string>;
  dismiss(channelLogin: string): void;
}

export const useSubOnlySessionStore = createViewerStore<SubOnlySession>((set, get) => ({
  dismissedChannels: new Set(),
  dismiss(channelLogin) {
    const { dismissedChannels } = get();
    if (!dismissedChannels.has(channelLogin))
      set({ dismissedChannels: new Set(dismissedChannels).add(channelLogin) });
  },
}));

export const useSubOnlyDismissed = (channelLogin: string): boolean =>
  useSubOnlySessionStore((session) => session.dismissedChannels.has(channelLogin));
