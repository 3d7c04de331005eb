import { createContext } from 'react';
import type { RouteName } from './routes';

/** Loads a screen's code ahead of its opening. The root navigator provides it; null elsewhere. */
export const ScreenPreloadContext = createContext<((name: RouteName) => void) | null>(null);
