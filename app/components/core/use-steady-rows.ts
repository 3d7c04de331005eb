import { useMemo, useState } from 'react';
import { useSettled } from './double-tap-shield';

/** How many rows of a list, from the top, are where they were a moment ago. Only these should take taps. */
export function useSteadyRows(ids: readonly string[]): number {
  const order = useMemo(() => ids.join(), [ids]);
  const isSettled = useSettled(order);
  const [settledOrder, setSettledOrder] = useState(order);
  if (isSettled && settledOrder !== order) setSettledOrder(order);
  // Where there were no rows, nobody has aimed at one.
  if (isSettled || settledOrder === '') return Infinity;
  const former = settledOrder.split(',');
  const firstMoved = ids.findIndex((id, index) => id !== former[index]);
  return firstMoved < 0 ? ids.length : firstMoved;
}
