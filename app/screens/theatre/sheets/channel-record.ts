import { createContext, useContext } from 'react';
import type { TheatreChannel } from '#app/theatre-session';

export const ChannelRecordContext = createContext<TheatreChannel | null>(null);

/** The result of the theatre's channel query, for its sheets. Null until it has loaded. */
export const useChannelRecord = (): TheatreChannel | null => useContext(ChannelRecordContext);
