import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { useCurrentUser } from '#app/graphql/viewer';
import { clock, getViewerIdentity, rememberViewer, usePlatformOrNull } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { type ClipComment, CREATE_CLIP_COMMENT_MUTATION, parseClipComment } from '../model';
import { reportClipCommentsFailure } from '../reads';
import { useClipCommentsStoreApi } from '../store';
import { type ClipCommentsTracking, resolveClipCommentCreateFailureReason } from '../tracking';
import type { UnsentComment } from './draft';
import { classifyCommentSendError, commentSendErrorMessage } from './send-errors';

type Author = Pick<ClipComment, 'authorID' | 'authorLogin' | 'authorDisplayName' | 'authorAvatarURL'>;

let pendingNumber = 0;

function createPendingComment(author: Author, body: string, parentCommentID: string | null): ClipComment {
  const now = clock().now();
  pendingNumber += 1;
  return {
    ...author,
    id: `local_${now}_${pendingNumber}`,
    body,
    createdAtMs: now,
    editedAtMs: null,
    likeCount: 0,
    replyCount: 0,
    isLikedByViewer: false,
    isDownvotedByViewer: false,
    isHeartedByCreator: false,
    isCollapsedByCommunity: false,
    parentCommentID,
    emotes: [],
    badges: [],
  };
}

function useAuthor(isLoggedIn: boolean): Author {
  const user = useCurrentUser(isLoggedIn);
  const [identity] = useState(getViewerIdentity);
  const authorLogin = user?.login ?? identity.login ?? '';
  return {
    authorID: user?.id ?? identity.userId ?? '',
    authorLogin,
    authorDisplayName: user?.displayName ?? authorLogin,
    authorAvatarURL: user?.profileImageURL ?? null,
  };
}

interface ComposerOptions {
  tracking: ClipCommentsTracking;
  /** Called with a comment that wasn't stored, as it was typed. */
  onFailure(failed: UnsentComment): void;
}

/** Sends comments and replies. Each shows at once as a pending copy; several may be in flight. */
export function useCommentComposer({ tracking, onFailure }: ComposerOptions) {
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const store = useClipCommentsStoreApi();
  const platform = usePlatformOrNull();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  const author = useAuthor(isLoggedIn);

  async function request({ body, parentCommentID }: ClipComment) {
    const { clipSlug } = store.getState();
    try {
      const { data } = await client.mutate({
        mutation: CREATE_CLIP_COMMENT_MUTATION,
        variables: { input: { body, clipSlug, ...(parentCommentID !== null && { parentCommentID }) } },
        fetchPolicy: 'no-cache',
      });
      const payload = data?.createClipComment;
      return { stored: payload?.comment && parseClipComment(payload.comment), code: payload?.error };
    } catch (error) {
      reportClipCommentsFailure({ platform, clipSlug }, error, 'CreateClipCommentMutation');
      return { stored: null, code: null };
    }
  }

  async function send(text: string): Promise<void> {
    const state = store.getState();
    const target = state.replyTarget;
    const parentID = target?.commentID ?? null;
    const body = target?.isReplyToReply ? `@${target.displayName} ${text}` : text;
    const pending = createPendingComment(author, body, parentID);
    const creation = {
      body,
      containsEmote: false,
      parentCommentID: parentID,
      parentCommentUserID: (parentID && state.commentsById.get(parentID)?.authorID) ?? null,
    };
    if (parentID) state.insertPendingReply(parentID, pending);
    else state.insertPendingComment(pending);
    state.cancelReply();

    const isSameViewer = rememberViewer();
    const { stored, code } = await request(pending);
    if (stored) {
      if (parentID) state.confirmPendingReply(parentID, pending.id, stored);
      else state.confirmPendingComment(pending.id, stored);
      tracking.commentCreate({ ...creation, commentID: stored.id });
      return;
    }
    if (parentID) state.discardPendingReply(parentID, pending.id);
    else state.discardPendingComment(pending.id);
    tracking.commentCreate({
      ...creation,
      commentID: null,
      failureReason: resolveClipCommentCreateFailureReason(code),
    });
    const kind = isSameViewer() ? classifyCommentSendError(code) : 'login-ended';
    addSnackbar({ type: 'error', message: commentSendErrorMessage(intl, kind) });
    onFailure({ text, replyTarget: target });
  }

  return {
    isLoggedIn,
    avatarURL: author.authorAvatarURL,
    avatarLogin: author.authorLogin || null,
    postComment(text: string): void {
      if (text.trim() !== '') void send(text.trim());
    },
  };
}
