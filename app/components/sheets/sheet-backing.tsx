import { createContext, type ReactNode, useContext } from 'react';

/** Who draws the sheets: the phone, or we. */
export type SheetBacking = 'native' | 'rn';

const SheetBackingContext = createContext<SheetBacking>('rn');

export function SheetBackingProvider({ backing, children }: { backing: SheetBacking; children?: ReactNode }) {
  return <SheetBackingContext value={backing}>{children}</SheetBackingContext>;
}

export const useSheetBacking = (): SheetBacking => useContext(SheetBackingContext);
