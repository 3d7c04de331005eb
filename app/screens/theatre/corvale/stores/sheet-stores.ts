import { create } from 'zustand';
import { type Owned, ownership, useOwnership } from './ownership';

interface SheetState extends Owned {
  isOpen: boolean;
  open(): void;
  close(): void;
}

const createSheetStore = () =>
  create<SheetState>((set, get) => {
    const setOpen = (isOpen: boolean) => {
      if (isOpen !== get().isOpen) set({ isOpen });
    };
    return {
      isOpen: false,
      open: () => setOpen(true),
      close: () => setOpen(false),
      ...ownership(set, get, { isOpen: false }),
    };
  });

/** The stream details sheet. */
export const useCorvaleMetadataSheetStore = createSheetStore();
export const useCorvaleMetadataSheetOpen = (): boolean =>
  useCorvaleMetadataSheetStore(({ isOpen }) => isOpen);
export const useCorvaleMetadataSheetLifetime = (): void => useOwnership(useCorvaleMetadataSheetStore);

/** The sheet that says a stream can't be cast. */
export const useCorvaleCastBlockSheetStore = createSheetStore();
export const useCorvaleCastBlockSheetOpen = (): boolean =>
  useCorvaleCastBlockSheetStore(({ isOpen }) => isOpen);
export const useCorvaleCastBlockSheetLifetime = (): void => useOwnership(useCorvaleCastBlockSheetStore);
