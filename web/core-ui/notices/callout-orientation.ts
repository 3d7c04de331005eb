import { createContext } from 'react';
import type { ValueOf } from '../theme';

export const CalloutOrientation = { Column: 'column', Row: 'row' } as const;
export type CalloutOrientation = ValueOf<typeof CalloutOrientation>;

/** The orientation of the enclosing callout, for its actions. */
export const CalloutOrientationContext = createContext<CalloutOrientation | undefined>(undefined);
