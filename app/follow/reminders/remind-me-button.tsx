import { useMutation } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import {
  Button,
  defineMessages,
  IconCheck,
  IconNotificationBell,
  SNACKBAR_DURATION,
  useSnackbar,
} from '#app/components';
import { graphql } from '#app/graphql';
import { useKeyedState } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { TIME_OF_DAY } from './time-info';

export const SET_REMINDER_MUTATION = graphql(`
  mutation SetReminder($input: SetScheduleReminderInput!) {
    setScheduleReminder(input: $input) {
      error {
        code
      }
      isEnabled
    }
  }
`);

const messages = defineMessages({
  remind: { id: 'Reminder.remind', defaultMessage: 'Remind me' },
  set: { id: 'Reminder.set', defaultMessage: 'Reminder set' },
  added: {
    id: 'Reminder.added',
    defaultMessage: "You''ll be notified at {time} on {day} when {displayName} goes live.",
  },
  removed: { id: 'Reminder.removed', defaultMessage: 'Reminder removed successfully!' },
  failed: {
    id: 'Reminder.failed',
    defaultMessage: "We couldn''t set your reminder. Please try again later.",
  },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short };

interface RemindMeButtonProps {
  /** `hasReminder` is only the initial state. */
  segment: { id: string; startAt: string; hasReminder: boolean };
  displayName: string;
  /** Called after a reminder was set or removed. */
  onSuccess?: () => void;
  onRequireLogin?: () => void;
  testID?: string;
}

/** Sets or removes the reminder for a scheduled stream. */
export function RemindMeButton(props: RemindMeButtonProps) {
  const { segment, displayName } = props;
  const { formatMessage, formatDate, formatTime } = useIntl();
  const { addSnackbar } = useSnackbar();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  const [hasReminder, setHasReminder] = useKeyedState(segment.id, segment.hasReminder);
  const [setReminder, { loading }] = useMutation(SET_REMINDER_MUTATION);

  async function toggle(): Promise<void> {
    const input = { segmentID: segment.id, shouldEnable: !hasReminder };
    const response = await setReminder({ variables: { input } }).catch(() => null);
    const { isEnabled, error } = response?.data?.setScheduleReminder ?? {};
    if (error?.code || isEnabled == null) {
      addSnackbar({ ...SNACKBAR, type: 'error', message: formatMessage(messages.failed) });
      return;
    }
    setHasReminder(isEnabled);
    props.onSuccess?.();
    const time = formatTime(segment.startAt, TIME_OF_DAY);
    const day = formatDate(segment.startAt, { month: 'numeric', day: 'numeric' });
    const message = isEnabled
      ? formatMessage(messages.added, { time, day, displayName })
      : formatMessage(messages.removed);
    addSnackbar({ ...SNACKBAR, type: 'info', message });
  }

  const label = formatMessage(hasReminder ? messages.set : messages.remind);
  return (
    <Button
      variant="secondary"
      icon={hasReminder ? IconCheck : IconNotificationBell}
      accessibilityLabel={label}
      disabled={loading}
      onPress={() => (isLoggedIn ? void toggle() : props.onRequireLogin?.())}
      testID={props.testID}
    >
      {label}
    </Button>
  );
}
