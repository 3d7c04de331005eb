/*
 * Shows a button that sets or removes the reminder for a scheduled stream. A tap changes the label
 * at once, then sends the mutation through `saveLatest`, and the outcome settles what is shown.
 * The state keeps the shown value apart from the saved one, so that a failure can return to what
 * the service has. Success also updates the cached segment, tells the parent, shows a snackbar
 * and, for a new reminder, asks for a missing notification permission.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import {
  Button,
  defineMessages,
  IconCheck,
  IconNotificationBell,
  SNACKBAR_DURATION,
  useFormatTime,
  useSnackbar,
} from '#app/components';
import { graphql } from '#app/graphql';
import { isFailure, saveLatest, useKeyedState, usePlatformOrNull } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { requestMissingPermission } from '../notifications';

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
  // The scheduled stream won’t take place.
  cancelled: { id: 'Reminder.cancelled', defaultMessage: 'This stream has been cancelled.' },
  failed: {
    id: 'Reminder.failed',
    defaultMessage: "We couldn''t set your reminder. Please try again later.",
  },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short };

interface RemindMeButtonProps {
  /** `hasReminder` is what the service last said. Until it says otherwise, a tap here counts. */
  segment: { id: string; startAt: string; hasReminder: boolean };
  displayName: string;
  /** Called after a reminder was set or removed, or when the stream turns out to be cancelled. */
  onDone?: () => void;
  onRequireLogin?: () => void;
  testID?: string;
}

/** Sets or removes the reminder for a scheduled stream. */
export function RemindMeButton(props: RemindMeButtonProps) {
  const { segment, displayName } = props;
  const { formatMessage, formatDate } = useIntl();
  const formatTime = useFormatTime();
  const { addSnackbar } = useSnackbar();
  // Without a session the viewer counts as logged out, and a tap leads to `onRequireLogin` instead
  // of a request.
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  // Belongs to the key of the state below, so a choice made by one viewer isn't carried over to
  // another.
  const viewerId = usePlatformOrNull()?.session.userId;
  /** `isSaved` is what the service has. A choice that fails gives way to it. */
  const [{ isShown: hasReminder }, setReminder] = useKeyedState([viewerId, segment.id, segment.hasReminder], {
    isShown: segment.hasReminder,
    isSaved: segment.hasReminder,
  });
  const client = useApolloClient();

  async function toggle(): Promise<void> {
    const shouldEnable = !hasReminder;
    const input = { segmentID: segment.id, shouldEnable };
    // `isSaved` keeps its value here, since the service hasn't answered yet.
    setReminder((before) => ({ ...before, isShown: shouldEnable }));
    const outcome = await saveLatest({
      subject: `reminder/${segment.id}`,
      value: shouldEnable,
      async send() {
        const { data } = await client.mutate({ mutation: SET_REMINDER_MUTATION, variables: { input } });
        const payload = data?.setScheduleReminder;
        // Returned before the writes below, so a refusal changes neither `isSaved` nor the cache,
        // and its code can reach the outcome.
        if (payload?.error) return payload;
        // False is a valid answer, the removed reminder. A missing payload or a null `isEnabled`
        // says nothing about the state and yields null, which ends as a failure.
        const isSaved = payload?.isEnabled ?? null;
        if (isSaved === null) return null;
        // Leaves `isShown` alone, because a newer tap may already show something else.
        setReminder((before) => ({ ...before, isSaved }));
        client.cache.modify({
          id: client.cache.identify({ __typename: 'ScheduleSegment', id: segment.id }),
          fields: { hasReminder: () => isSaved },
        });
        return payload;
      },
    });
    // A newer tap has taken over. Its own call settles the state, and writing here would undo what
    // it shows.
    if (outcome.status === 'replaced') return;
    // After success `send` has already updated `isSaved`; otherwise it still holds the earlier
    // value. A failed first tap goes from shown true and saved false to false for both.
    setReminder(({ isSaved }) => ({ isSaved, isShown: isSaved }));
    if (outcome.status === 'refused' && outcome.code === 'SEGMENT_NOT_FOUND') {
      // The service no longer knows the segment, so the cached one is marked as cancelled for
      // whatever else reads it.
      client.cache.modify({
        id: client.cache.identify({ __typename: 'ScheduleSegment', id: segment.id }),
        fields: { isCancelled: () => true },
      });
      props.onDone?.();
      addSnackbar({ ...SNACKBAR, type: 'info', message: formatMessage(messages.cancelled) });
      return;
    }
    if (outcome.status !== 'done') {
      // An outcome that is neither done nor a failure ends without a message.
      if (isFailure(outcome))
        addSnackbar({ ...SNACKBAR, type: 'error', message: formatMessage(messages.failed) });
      return;
    }
    // The service's answer outranks the request: if it says false to a tap that asked for true,
    // the message is the one for a removal.
    const isEnabled = outcome.payload?.isEnabled ?? shouldEnable;
    props.onDone?.();
    const time = formatTime(segment.startAt);
    const day = formatDate(segment.startAt, { month: 'numeric', day: 'numeric' });
    const message = isEnabled
      ? formatMessage(messages.added, { time, day, displayName })
      : formatMessage(messages.removed);
    addSnackbar({ ...SNACKBAR, type: 'info', message });
    // Comes after the save, so a missing permission doesn't keep the reminder from being stored. A
    // removal needs no permission.
    if (isEnabled) requestMissingPermission('LIVE_UP_ONLY');
  }

  const label = formatMessage(hasReminder ? messages.set : messages.remind);
  return (
    <Button
      variant="secondary"
      icon={hasReminder ? IconCheck : IconNotificationBell}
      accessibilityLabel={label}
      onPress={() => (isLoggedIn ? void toggle() : props.onRequireLogin?.())}
      testID={props.testID}
    >
      {label}
    </Button>
  );
}
