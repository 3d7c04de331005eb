import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';
import type { ClipRenderPolling } from '../data';
import { messages } from './messages';
import type { TrackClick } from './tracking';

/** Tells the creator once how each rendering ended, and reads a finished clip's new rendition. */
export function useRenderOutcomes(
  polling: ClipRenderPolling,
  refetch: () => Promise<unknown>,
  trackClick: TrackClick,
): void {
  const { completions, errors, clearCompletion, clearError } = polling;
  const latest = useLatestRef({ intl: useIntl(), snackbar: useSnackbar(), refetch, trackClick });
  const [handledSlugs] = useState(() => new Set<string>());

  useEffect(() => {
    const { intl, snackbar, refetch, trackClick } = latest.current;
    for (const slug of handledSlugs) if (!completions.has(slug)) handledSlugs.delete(slug);
    for (const [slug, { title }] of completions) {
      if (handledSlugs.has(slug)) continue;
      handledSlugs.add(slug);
      snackbar.addSnackbar({
        type: 'success',
        message: intl.formatMessage(messages.renderDone, { clipTitle: title }),
      });
      trackClick('clip_edit_success');
      void refetch().finally(() => clearCompletion(slug));
    }
  }, [completions, clearCompletion, handledSlugs, latest]);

  useEffect(() => {
    const { intl, snackbar, trackClick } = latest.current;
    for (const [slug, kind] of errors) {
      const hasTimedOut = kind === 'timeout';
      snackbar.addSnackbar({
        type: 'error',
        message: intl.formatMessage(hasTimedOut ? messages.renderTimedOut : messages.renderFailed),
      });
      trackClick(hasTimedOut ? 'clip_rendering_took_too_long' : 'clip_rendering_failed');
      clearError(slug);
    }
  }, [errors, clearError, latest]);
}
