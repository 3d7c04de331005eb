/*
 * Holds what the comments show in place of a list or a row: full states for loading, error, ban
 * and emptiness, and two rows for paging and failed replies. They are plain views of their props;
 * which one to show is up to the caller, apart from `LoadMoreRow`, which picks between spinner and
 * failure. A retry button calls `onRetry` and changes nothing here, so the message stays until the
 * caller's state moves on.
 */
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  defineMessages,
  LoadingSpinner,
  StatusText,
  spacing,
  Title,
} from '#app/components';

/**
 * ICU messages use the apostrophe for quoting, so it is doubled to print once: `couldn''t` reads
 * "couldn't".
 */
const messages = defineMessages({
  loading: { id: 'rbdpKZ', defaultMessage: 'Loading' },
  errorHeading: { id: '0RW7SO', defaultMessage: 'Oops! Something went wrong.' },
  errorBody: { id: 'qWav5J', defaultMessage: "We couldn''t load the comments." },
  refresh: { id: 'M8a5qy', defaultMessage: 'Refresh' },
  bannedTitle: { id: 'Cj3s6+', defaultMessage: 'You are banned from Comments' },
  bannedBody: {
    id: 'rLKinS',
    defaultMessage: "You are unable to participate in this channel''s comments until a moderator unbans you.",
  },
  emptyTitle: { id: 'gZquUv', defaultMessage: 'No comments yet' },
  emptyBody: { id: 'wbgCs3', defaultMessage: 'Be the first to comment!' },
  moreFailed: { id: 'DZYjQg', defaultMessage: "Couldn''t load more comments." },
  repliesFailed: { id: 'ClipComments.repliesFailed', defaultMessage: "Couldn''t load replies." },
  tryAgain: { id: 'bEZfhK', defaultMessage: 'Try again' },
});

/**
 * `flexGrow` lets a state fill a taller parent and centre in it; with no height to spare, it takes
 * just the height of its content.
 */
const styles = StyleSheet.create({
  centred: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    padding: spacing.s0200,
  },
});

/**
 * The parts of a state build their own ids on this one, with endings such as `-title` or `-retry`.
 */
interface StateProps {
  testID: string;
}

interface RetryProps extends StateProps {
  onRetry(): void;
}

/**
 * `bold` also picks the colour: a bold line is a heading in `base`, a plain one is body text in
 * `alt-2`.
 */
function Line({ message, bold, testID }: StateProps & { message: MessageDescriptor; bold?: boolean }) {
  return (
    <CoreText bold={bold} color={bold ? 'base' : 'alt-2'} textAlign="center" testID={testID}>
      {useIntl().formatMessage(message)}
    </CoreText>
  );
}

export function ClipCommentsLoadingIndicator({ testID }: StateProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.centred} testID={testID}>
      <LoadingSpinner
        delay={0}
        accessibilityLabel={formatMessage(messages.loading)}
        testID={`${testID}-spinner`}
      />
    </View>
  );
}

export function ClipCommentsErrorState({ onRetry, testID }: RetryProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.centred} testID={testID}>
      <Line message={messages.errorHeading} bold testID={`${testID}-heading`} />
      <StatusText color="alt-2" textAlign="center" testID={`${testID}-body`}>
        {formatMessage(messages.errorBody)}
      </StatusText>
      <View>
        <Button onPress={onRetry} testID={`${testID}-retry`}>
          {formatMessage(messages.refresh)}
        </Button>
      </View>
    </View>
  );
}

export const ClipCommentsBannedState = ({ testID }: StateProps) => (
  <View style={styles.centred} testID={testID}>
    <Line message={messages.bannedTitle} bold testID={`${testID}-title`} />
    <Line message={messages.bannedBody} testID={`${testID}-body`} />
  </View>
);

export function ClipCommentsEmptyState({ testID }: StateProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.centred} testID={testID}>
      <Title size="title" testID={`${testID}-title`}>
        {formatMessage(messages.emptyTitle)}
      </Title>
      <Line message={messages.emptyBody} testID={`${testID}-body`} />
    </View>
  );
}

/**
 * Shared by failed replies and failed paging, which differ only in the message.
 */
function FailedRow({ message, onRetry, testID }: RetryProps & { message: MessageDescriptor }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.centred} testID={testID}>
      <StatusText type="caption" color="alt-2">
        {formatMessage(message)}
      </StatusText>
      <View>
        <Button size="small" onPress={onRetry} testID={`${testID}-retry`}>
          {formatMessage(messages.tryAgain)}
        </Button>
      </View>
    </View>
  );
}

export const RepliesFailedRow = (props: RetryProps) => (
  <FailedRow message={messages.repliesFailed} {...props} />
);

/**
 * Both branches carry the same `testID`. `hasFailed` is split off so that only the rest reaches
 * `FailedRow`, and `onRetry` goes unused while the spinner shows.
 */
export const LoadMoreRow = ({ hasFailed, ...props }: RetryProps & { hasFailed: boolean }) =>
  hasFailed ? (
    <FailedRow message={messages.moreFailed} {...props} />
  ) : (
    <ClipCommentsLoadingIndicator testID={props.testID} />
  );
