import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { accessibility } from '#app/platform';
import { type RecapErrorCode, type RecapMutationResult, recapErrorMessages } from '../data';
import { messages } from './messages';
import type { TrackClick } from './tracking';
import type { ClipOperation, CurationAcknowledgement } from './use-acknowledgement';

/** Refusals which mean that the lists on screen are out of date: current ones wouldn't have offered the action. */
const OUT_OF_DATE: readonly RecapErrorCode[] = ['MAX_CLIPS_REACHED', 'CLIP_ALREADY_IN_RECAP', 'NOT_FOUND'];

/** Wraps an add or a remove in its acknowledgement. */
export function useClipAction(
  refetch: () => Promise<unknown>,
  hold: CurationAcknowledgement,
  trackClick: TrackClick,
) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();

  return async (operation: ClipOperation, slug: string, request: RecapMutationResult): Promise<void> => {
    // No request was sent. Beginning a hold would also cancel that of the first tap of a double tap.
    if (!request) return;
    trackClick(`${operation}_clip`);
    const held = hold.beginAcknowledgement(operation, slug);
    const failure = await request;
    if (failure) {
      hold.cancelAcknowledgement();
      if (!failure.error) return;
      addSnackbar({ type: 'error', message: formatMessage(recapErrorMessages[failure.error]) });
      if (OUT_OF_DATE.includes(failure.error)) void refetch();
      return;
    }
    if (!hold.markAcknowledgementSucceeded()) return;
    accessibility().announce(formatMessage(operation === 'add' ? messages.added : messages.removed));
    if (await held) hold.completeAcknowledgement(operation);
  };
}
