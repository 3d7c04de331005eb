import { useEffect, useState } from 'react';
import { useRecapsCurationEnabled } from '#app/navigation';
import { clock, noop } from '#app/platform';
import { fetchRecapsShelfComposerAvailable, type RecapItem, useOpenRecapEditor } from '../data';

const COMPOSER_ANSWER_DEADLINE_MS = 2000;

type ComposerAvailability = 'not-asked' | 'pending' | 'available' | 'unavailable';

/** Whether the host has a recaps composer. A response after the deadline still counts. */
export function useRecapsShelfComposerAvailable(askedWithSelfRecap: boolean): ComposerAvailability {
  const [answer, setAnswer] = useState<ComposerAvailability>('pending');
  useEffect(() => {
    if (!askedWithSelfRecap) return;
    let isCurrent = true;
    const deadline = clock().setTimeout(() => setAnswer('unavailable'), COMPOSER_ANSWER_DEADLINE_MS);
    fetchRecapsShelfComposerAvailable().then((isAvailable) => {
      clock().clearTimeout(deadline);
      if (isCurrent) setAnswer(isAvailable ? 'available' : 'unavailable');
    }, noop);
    return () => {
      isCurrent = false;
      clock().clearTimeout(deadline);
      setAnswer('pending');
    };
  }, [askedWithSelfRecap]);
  return askedWithSelfRecap ? answer : 'not-asked';
}

/** Editing one's own recap. Curation is always available; the host's composer may be missing. */
export function useRecapsShelfSelfRecapActions(
  selfRecap: RecapItem | null,
  beforeEdit: (item: RecapItem) => void,
) {
  const openEditor = useOpenRecapEditor('click_from_feed');
  const isCurationEnabled = useRecapsCurationEnabled();
  const availability = useRecapsShelfComposerAvailable(selfRecap !== null);

  const canEdit = selfRecap?.creatorId != null && (isCurationEnabled || availability === 'available');
  const edit = (item: RecapItem) => () => {
    beforeEdit(item);
    if (item.creatorId !== null) openEditor(item.creatorId, item.streamStartAt);
  };
  return {
    onEditSelfRecap: canEdit ? edit(selfRecap) : undefined,
    composerPending: !isCurationEnabled && availability === 'pending',
    canEdit,
  };
}
