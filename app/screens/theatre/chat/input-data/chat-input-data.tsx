import { createContext, type ReactNode, useContext, useLayoutEffect, useState } from 'react';
import { createStore, type StoreApi, useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { shallow } from 'zustand/shallow';
import { useChannelBadges } from '#app/chat-lines';
import { useChannel } from '#app/theatre-session';
import { useEmotePickerSession } from './picker-session';
import { useCheerData } from './use-cheer-data';
import { useEmoteData } from './use-emote-data';
import { useGifData } from './use-gif-data';
import { usePointsData } from './use-points-data';

function useBadgeData(channelLogin: string) {
  const { badgeRegistry, isLoading, primaryColorHex } = useChannelBadges(channelLogin);
  return { badgeRegistry, badgesLoading: isLoading, channelPrimaryColorHex: primaryColorHex };
}

/** A feature with data for the chat input adds its hook here. Each field keeps its identity until it changes. */
function useJoinedData() {
  const channel = useChannel();
  return {
    ...useBadgeData(channel.login),
    ...useCheerData(channel),
    ...usePointsData(channel),
    ...useEmoteData(channel),
    ...useGifData(channel),
    ...useEmotePickerSession(),
  };
}

/** The channel data that the chat input and its trays read. */
export type ChatInputData = ReturnType<typeof useJoinedData>;

/** Exported for a tray that renders outside the panel's tree. */
export const ChatInputDataContext = createContext<StoreApi<ChatInputData> | null>(null);

/** Loads the data and keeps it current. A change re-renders only the readers of the changed fields. */
export function ChatInputDataProvider({ children }: { children?: ReactNode }) {
  const data = useJoinedData();
  const [store] = useState(() => createStore(() => data));
  useLayoutEffect(() => {
    if (!shallow(store.getState(), data)) store.setState(data, true);
  }, [store, data]);
  return <ChatInputDataContext value={store}>{children}</ChatInputDataContext>;
}

/** Selects from the chat input's data. A selected record or map is compared entry by entry. */
export function useChatInputData<T>(selector: (data: ChatInputData) => T): T {
  const store = useContext(ChatInputDataContext);
  if (!store) throw new Error('useChatInputData must be used within a ChatInputDataProvider');
  return useStore(store, useShallow(selector));
}
