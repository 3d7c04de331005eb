import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { useCurrentUser } from '#app/graphql/viewer';
import {
  clock,
  findChange,
  getViewerIdentity,
  outcomeOfRequest,
  rememberViewer,
  usePlatformOrNull,
} from '#app/platform';
import { useAuthOptional } from '#app/session';
import { type ClipComment, CREATE_CLIP_COMMENT_MUTATION, parseClipComment } from '../model';
import { findSentComment, reportClipCommentsFailure } from '../reads';
import { useClipCommentsStoreApi } from '../store';
import { type ClipCommentsTracking, resolveClipCommentCreateFailureReason } from '../tracking';
import type { UnsentComment } from './draft';
import { type CommentSendErrorKind, commentSendErrorMessage, refusalKindOf } from './send-errors';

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

interface SendResult {
  stored?: ClipComment;
  kind?: CommentSendErrorKind | null;
  /** The code with which the service refused the comment. */
  code?: string | null;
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

  /** Resolves with the stored comment, or with why there is none; `kind` is null if the viewer knows why. */
  async function request(sent: ClipComment): Promise<SendResult> {
    const { body, parentCommentID } = sent;
    const { clipSlug, commentsById: known } = store.getState();
    const outcome = await outcomeOfRequest(async () => {
      const { data } = await client.mutate({
        mutation: CREATE_CLIP_COMMENT_MUTATION,
        variables: { input: { body, clipSlug, ...(parentCommentID !== null && { parentCommentID }) } },
        fetchPolicy: 'no-cache',
      });
      return data?.createClipComment;
    });
    if (outcome.status === 'declined') return { kind: null };
    if (outcome.status !== 'unknown') {
      const { comment, error: code } = outcome.payload;
      const stored = comment && parseClipComment(comment);
      return stored ? { stored } : { kind: refusalKindOf(code), code };
    }
    if (outcome.error)
      reportClipCommentsFailure({ platform, clipSlug }, outcome.error, 'CreateClipCommentMutation');
    try {
      const stored = await findChange(() => findSentComment(client, clipSlug, sent, known));
      return stored ? { stored } : { kind: 'generic' };
    } catch {
      return { kind: 'unconfirmed' };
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
    const { stored, kind, code } = await request(pending);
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
    const failure = isSameViewer() ? kind : 'login-ended';
    if (failure) addSnackbar({ type: 'error', message: commentSendErrorMessage(intl, failure) });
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
