import { createContext, useContext } from 'react';
import type { TheatreChannel } from './channel-query';

const ChannelRecordContext = createContext<TheatreChannel | null>(null);

export const ChannelRecordProvider = ChannelRecordContext.Provider;

/** All that the live theatre's channel query returned; null until it has loaded. Prefer `useChannel()` where it does. */
export const useChannelRecord = (): TheatreChannel | null => useContext(ChannelRecordContext);
