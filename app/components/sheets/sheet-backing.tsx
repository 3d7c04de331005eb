import { createContext, type ReactNode, useContext } from 'react';

/** Which implementation renders sheets: the native view or the JS one. */
export type SheetBacking = 'native' | 'rn';

const SheetBackingContext = createContext<SheetBacking>('rn');

export function SheetBackingProvider({ backing, children }: { backing: SheetBacking; children?: ReactNode }) {
  return <SheetBackingContext value={backing}>{children}</SheetBackingContext>;
}

export const useSheetBacking = (): SheetBacking => useContext(SheetBackingContext);
