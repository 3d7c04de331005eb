import { useEffect, useState } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigationOrNull, useRecapsCurationEnabled } from '#app/navigation';
import { clock, noop } from '#app/platform';
import { fetchRecapsShelfComposerAvailable, openRecapsShelfComposer, type RecapItem } from '../data';

const COMPOSER_ANSWER_DEADLINE_MS = 2000;
const INGRESS = 'click_from_feed';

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

/** Editing one's own recap: in curation if it is on, else in the host's composer. */
export function useRecapsShelfSelfRecapActions(
  selfRecap: RecapItem | null,
  beforeEdit: (item: RecapItem) => void,
) {
  const navigation = useAppNavigationOrNull();
  const isCurationEnabled = useRecapsCurationEnabled();
  const availability = useRecapsShelfComposerAvailable(selfRecap !== null);

  function openSelfRecapEditor({ creatorId, streamStartAt }: RecapItem): void {
    if (creatorId === null) return;
    if (!isCurationEnabled) openRecapsShelfComposer(creatorId);
    else if (!hostNavigation.openRecapsCuration(creatorId, streamStartAt, INGRESS)) {
      navigation?.navigate('RecapsCuration', {
        channelID: creatorId,
        ...(streamStartAt !== null && { lastStartedAt: streamStartAt }),
        ingress: INGRESS,
      });
    }
  }

  const canEdit = selfRecap?.creatorId != null && (isCurationEnabled || availability === 'available');
  const edit = (item: RecapItem) => () => {
    beforeEdit(item);
    openSelfRecapEditor(item);
  };
  return {
    onEditSelfRecap: canEdit ? edit(selfRecap) : undefined,
    composerPending: !isCurationEnabled && availability === 'pending',
    canEdit,
  };
}
