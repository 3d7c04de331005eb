import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ConfirmationDialog, CoreText, defineMessages, useSnackbar } from '#app/components';
import { isFailure } from '#app/platform';
import { ChannelPermission, useUserPermissionStatus } from '../../operations';
import { LoadingPlaceholder, LogList, TextPlaceholder } from '../list';
import { CommentRow } from './comment-row';
import { ModLogsCommentComposer } from './composer';
import { BANS_SHARING_SETTINGS_QUERY } from './documents';
import { readIsModCommentsSharingDisabled, type VCMLComment } from './model';
import type { CommentContext } from './tracking';
import { useModLogsComments } from './use-comments';

const TEST_ID = 'mod-logs-comments';
const ASKED_PERMISSIONS = [ChannelPermission.DeleteModComments];

const messages = defineMessages({
  empty: { id: 'ModComment.empty', defaultMessage: 'No comments on this user yet.' },
  error: { id: 'ModComment.error', defaultMessage: "The comments didn't load" },
  askDelete: { id: 'ModComment.askDelete', defaultMessage: 'Delete this comment?' },
  delete: { id: 'ModComment.delete', defaultMessage: 'Delete' },
  deleteFailed: { id: 'ModComment.deleteFailed', defaultMessage: 'Unable to delete the comment.' },
});

export function CommentsPage(context: CommentContext) {
  const { channelID, channelLogin, targetUserID } = context;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { comments, isLoading, hasFailed, retry, hasMore, loadMore, createComment, deleteComment } =
    useModLogsComments(context);
  const { permissions } = useUserPermissionStatus(channelID, ASKED_PERMISSIONS);
  const canDelete = permissions[ChannelPermission.DeleteModComments];
  const settings = useQuery(BANS_SHARING_SETTINGS_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-and-network',
  });
  const isSharingAllowed = !readIsModCommentsSharingDisabled(settings.data);
  const [toDelete, setToDelete] = useState<VCMLComment | null>(null);

  async function remove({ id }: VCMLComment): Promise<void> {
    if (isFailure(await deleteComment(id)))
      addSnackbar({ message: formatMessage(messages.deleteFailed), type: 'error', fullWidth: true });
  }

  function renderList() {
    if (comments.length === 0) {
      if (isLoading) return <LoadingPlaceholder testID={TEST_ID} />;
      const kind = hasFailed ? 'error' : 'empty';
      return (
        <TextPlaceholder
          text={formatMessage(messages[kind])}
          onRetry={hasFailed ? retry : undefined}
          testID={`${TEST_ID}-${kind}`}
        />
      );
    }
    return (
      <LogList
        items={comments}
        keyOf={({ id }) => id}
        renderRow={(comment) => (
          <CommentRow
            comment={comment}
            isSharingAllowed={isSharingAllowed}
            onDelete={
              canDelete && !comment.isSharedFromAnotherChannel ? () => setToDelete(comment) : undefined
            }
          />
        )}
        hasMore={hasMore}
        loadMore={loadMore}
        testID={TEST_ID}
      />
    );
  }

  return (
    <>
      {renderList()}
      <ModLogsCommentComposer
        channelID={channelID}
        targetUserID={targetUserID}
        isSharingAllowed={isSharingAllowed}
        createComment={createComment}
      />
      {toDelete && (
        <ConfirmationDialog
          show
          title={formatMessage(messages.askDelete)}
          actionButtonProps={{
            label: formatMessage(messages.delete),
            variant: 'destructive',
            onAction: () => void remove(toDelete),
          }}
          onRequestClose={() => setToDelete(null)}
          testID={`${TEST_ID}-confirm-delete`}
        >
          <CoreText color="alt" numberOfLines={4}>
            {toDelete.text}
          </CoreText>
        </ConfirmationDialog>
      )}
    </>
  );
}
