import { createViewerStore } from '#app/platform';

interface ZibsTraySelection {
  chosenPrefixByChannel: Readonly<Record<string, string>>;
  setChosenPrefix(channelId: string, prefix: string): void;
}

/** The cheermote that the viewer chose in each channel, for as long as the app runs. */
export const useZibsTraySelectionStore = createViewerStore<ZibsTraySelection>((set) => ({
  chosenPrefixByChannel: {},
  setChosenPrefix: (channelId, prefix) =>
    set((state) => ({ chosenPrefixByChannel: { ...state.chosenPrefixByChannel, [channelId]: prefix } })),
}));

export const selectChosenPrefix = (state: ZibsTraySelection, channelId: string): string | null =>
  state.chosenPrefixByChannel[channelId] ?? null;
