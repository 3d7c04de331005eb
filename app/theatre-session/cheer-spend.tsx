import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { newGuid, useSpendOnce } from '#app/platform';

const useOwnSpend = () => useSpendOnce({ createId: newGuid, keepsLatestOnly: true });

const CheerSpendContext = createContext<ReturnType<typeof useOwnSpend> | null>(null);

/** Keeps a cheer's transaction above the composer and quick cheer, which unmount when the layout changes. */
export function CheerSpendProvider({ children }: { children?: ReactNode }) {
  const { spend, isSpending } = useOwnSpend();
  const value = useMemo(() => ({ spend, isSpending }), [spend, isSpending]);
  return <CheerSpendContext value={value}>{children}</CheerSpendContext>;
}

/** The `useSpendOnce` that all cheers of a theatre share. Outside a theatre the caller gets its own. */
export function useCheerSpend() {
  const own = useOwnSpend();
  return useContext(CheerSpendContext) ?? own;
}
