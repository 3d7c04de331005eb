import { useRef, useState } from 'react';

/** Runs one asynchronous action at a time. A second call is dropped, even before a render has disabled the button. */
export function usePendingAction(): [
  run: (action: () => Promise<void>) => Promise<void>,
  isPending: boolean,
] {
  const [isPending, setIsPending] = useState(false);
  const isRunning = useRef(false);

  async function run(action: () => Promise<void>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setIsPending(true);
    try {
      await action();
    } finally {
      isRunning.current = false;
      setIsPending(false);
    }
  }
  return [run, isPending];
}
