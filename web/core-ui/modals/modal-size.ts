import { createContext, use } from 'react';
import type { ValueOf } from '../theme';

export const ModalSize = { Small: 'sm', Medium: 'md', Large: 'lg', ExtraLarge: 'xl', Full: 'full' } as const;
export type ModalSize = ValueOf<typeof ModalSize>;

export const ModalSizeContext = createContext<ModalSize>('md');

/** The size of the enclosing modal, unless a section has its own. */
export function useModalSize(own?: ModalSize): ModalSize {
  const inherited = use(ModalSizeContext);
  return own ?? inherited;
}
