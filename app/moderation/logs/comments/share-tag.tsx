import { useIntl } from 'react-intl';
import { StyleSheet, Text } from 'react-native';
import { CoreText, defineMessages, Tooltip } from '#app/components';

const labels = defineMessages({
  private: { id: 'ModComment.private', defaultMessage: 'Private' },
  shared: { id: 'ModComment.shared', defaultMessage: 'Shared' },
});

const hints = defineMessages({
  private: {
    id: 'ModComment.privateHint',
    defaultMessage: 'This comment cannot be viewed by mods in the channels you are sharing ban info with.',
  },
  shared: {
    id: 'ModComment.sharedHint',
    defaultMessage: 'This comment can be viewed by mods in the channels you are sharing ban info with.',
  },
  'shared-disabled': {
    id: 'ModComment.sharingDisabledHint',
    defaultMessage:
      'Sharing comments is currently disabled. If sharing comments is re-enabled, this comment will be shared with mods in the channels you share ban info with.',
  },
});

const styles = StyleSheet.create({ struck: { textDecorationLine: 'line-through' } });

interface CommentShareTagProps {
  isShareable: boolean;
  channelAllowSharedComments: boolean;
  testID: string;
}

export function CommentShareTag({ isShareable, channelAllowSharedComments, testID }: CommentShareTagProps) {
  const { formatMessage } = useIntl();
  const sharedKind = channelAllowSharedComments ? 'shared' : 'shared-disabled';
  const kind = isShareable ? sharedKind : 'private';
  return (
    <Tooltip label={formatMessage(hints[kind])}>
      <CoreText
        type="caption"
        bold
        color={kind === 'shared' ? 'base' : 'alt-2'}
        testID={`${testID}-tag-${kind}`}
      >
        <Text style={kind === 'shared-disabled' && styles.struck}>
          {formatMessage(isShareable ? labels.shared : labels.private)}
        </Text>
      </CoreText>
    </Tooltip>
  );
}
