import { useMemo } from 'react';
import { SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { useChatModeration } from '#app/moderation/actions';
import { useChannel } from '#app/theatre-session';

/** `useChatModeration` for the open channel, reporting in snackbars. */
export function useModeratorActions() {
  const { addSnackbar } = useSnackbar();
  const sinks = useMemo(() => {
    const show = (type: 'error' | 'info') => (message: string) =>
      void addSnackbar({ message, type, fullWidth: true, duration: SNACKBAR_DURATION.long });
    return { onError: show('error'), onInfo: show('info') };
  }, [addSnackbar]);
  return useChatModeration({ channelID: useChannel().id, ...sinks });
}
