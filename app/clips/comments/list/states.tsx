import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, LoadingSpinner, spacing, Title } from '#app/components';

const messages = defineMessages({
  loading: { id: 'ClipComments.loading', defaultMessage: 'Loading' },
  errorHeading: { id: 'ClipComments.errorHeading', defaultMessage: 'Oops! Something went wrong.' },
  errorBody: { id: 'ClipComments.errorBody', defaultMessage: "We couldn''t load the comments." },
  refresh: { id: 'ClipComments.refresh', defaultMessage: 'Refresh' },
  bannedTitle: { id: 'ClipComments.bannedTitle', defaultMessage: 'You are banned from Comments' },
  bannedBody: {
    id: 'ClipComments.bannedBody',
    defaultMessage: "You are unable to participate in this channel''s comments until a moderator unbans you.",
  },
  emptyTitle: { id: 'ClipComments.emptyTitle', defaultMessage: 'No comments yet' },
  emptyBody: { id: 'ClipComments.emptyBody', defaultMessage: 'Be the first to comment!' },
  moreFailed: { id: 'ClipComments.moreFailed', defaultMessage: "Couldn''t load more comments." },
  repliesFailed: { id: 'ClipComments.repliesFailed', defaultMessage: "Couldn''t load replies." },
  tryAgain: { id: 'ClipComments.tryAgain', defaultMessage: 'Try again' },
});

const styles = StyleSheet.create({
  centred: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    padding: spacing.s0200,
  },
});

interface StateProps {
  testID: string;
}

interface RetryProps extends StateProps {
  onRetry(): void;
}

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
      <Line message={messages.errorBody} testID={`${testID}-body`} />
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

function FailedRow({ message, onRetry, testID }: RetryProps & { message: MessageDescriptor }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.centred} testID={testID}>
      <CoreText type="caption" color="alt-2" accessibilityRole="alert">
        {formatMessage(message)}
      </CoreText>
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

export const LoadMoreRow = ({ hasFailed, ...props }: RetryProps & { hasFailed: boolean }) =>
  hasFailed ? (
    <FailedRow message={messages.moreFailed} {...props} />
  ) : (
    <ClipCommentsLoadingIndicator testID={props.testID} />
  );
