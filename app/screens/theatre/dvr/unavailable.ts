import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSingleSnackbar } from '#app/components';

export type DvrUnavailableReason = 'dj' | 'not-enabled' | null;

const messages = defineMessages({
  dj: { id: 'fnWL0i', defaultMessage: 'DJ streams don’t have Rewind' },
  'not-enabled': { id: 'sZGvn8', defaultMessage: 'This streamer has not enabled Rewind' },
});

/** Why a live stream can't be rewound; null when it can, or when there is nothing to tell the viewer. */
export function dvrUnavailableReason(facts: {
  flagEnabled: boolean;
  isLive: boolean;
  isDvrAvailable: boolean;
  isParticipatingDJ: boolean;
}): DvrUnavailableReason {
  if (!facts.flagEnabled || !facts.isLive || facts.isDvrAvailable) return null;
  return facts.isParticipatingDJ ? 'dj' : 'not-enabled';
}

export interface DvrUnavailableToast {
  /** Why the stream can't be rewound; empty without a reason. */
  message: string;
  /** Shows the message in a snackbar, replacing the previous one. */
  explain(): void;
}

export function useDvrUnavailableToast(reason: DvrUnavailableReason): DvrUnavailableToast {
  const { formatMessage } = useIntl();
  const showSnackbar = useSingleSnackbar();
  const message = reason ? formatMessage(messages[reason]) : '';
  return useMemo(
    () => ({
      message,
      explain() {
        if (message) showSnackbar({ type: 'info', message });
      },
    }),
    [message, showSnackbar],
  );
}
