import { useRef, useState } from 'react';
import { noop } from '#app/platform';
import { formatMessage } from '#web/platform';
import { showFailure } from './show-failure';

/**
 * Saves changes one request at a time, so that the last choice wins. `unsaved` holds what is still on its way: show it
 * over the saved values. `save` resolves with whether the service took the changes. `refetch` is called after a
 * failure.
 */
export function useAutosave<Changes extends object>(
  save: (changes: Partial<Changes>) => Promise<boolean>,
  refetch: () => Promise<unknown>,
  failureText = formatMessage('Your change could not be saved.', { _: 'ModerationSettings' }),
) {
  const [unsaved, setUnsaved] = useState<Partial<Changes>>({});
  const queue = useRef<{ sending?: Partial<Changes>; waiting?: Partial<Changes> }>({}).current;

  async function change(changes: Partial<Changes>): Promise<void> {
    const isRepeat = !queue.waiting && JSON.stringify(changes) === JSON.stringify(queue.sending);
    if (isRepeat) return;
    setUnsaved((before) => ({ ...before, ...changes }));
    queue.waiting = { ...queue.waiting, ...changes };
    if (queue.sending) return;

    while (queue.waiting) {
      const sending = queue.waiting;
      Object.assign(queue, { sending, waiting: undefined });
      const send = () => save(sending);
      // Only the response may have been lost, and saving the same values twice does no harm.
      const isSaved = await send()
        .catch(send)
        .catch(() => false);
      if (isSaved) continue;
      showFailure(failureText);
      await refetch().catch(noop);
    }
    queue.sending = undefined;
    setUnsaved({});
  }

  return { unsaved, change };
}
