import { createContext, useContext } from 'react';
import { THEATRE_SCREEN_NAME } from './events';

/** Names the screen in the events of features that several screens show, such as chat. The default is the theatre. */
export const ScreenNameContext = createContext(THEATRE_SCREEN_NAME);

export const useScreenName = (): string => useContext(ScreenNameContext);
