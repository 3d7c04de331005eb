import { useEffect } from 'react';
import { keepForNextViewer, useKeyedState, useLastKnown } from '#app/platform';

interface LoadedRows<Row> {
  /** Undefined until the list has loaded. */
  rows: readonly Row[] | undefined;
  isLoading: boolean;
  /** Undefined at the end of the list. */
  readNextPage: (() => Promise<unknown>) | undefined;
}

/**
 * The rows of a list, for viewers who log in or out while they are far down in it. That empties the list, which loads again:
 * the former rows stay until it is as long as it was, so that the viewer keeps their place.
 */
export function useKeptRows<Row>(key: string, { rows, isLoading, readNextPage }: LoadedRows<Row>) {
  const known = useLastKnown(key, rows, keepForNextViewer);
  const [former, setFormer] = useKeyedState<readonly Row[] | undefined>(key, undefined);
  const isShort = rows !== undefined && rows.length < (former?.length ?? 0) && readNextPage !== undefined;
  if (isLoading && !rows && former !== known) setFormer(known);
  if (!isLoading && !isShort && former) setFormer(undefined);

  const needsPage = isShort && !isLoading;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page leads to the next
  useEffect(() => {
    if (needsPage) readNextPage?.().catch(() => setFormer(undefined));
  }, [needsPage, rows?.length]);
  return former ?? rows;
}
