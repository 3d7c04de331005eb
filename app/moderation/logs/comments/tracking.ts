import type { CommentNode } from './documents';

const MOD_COMMENT_UI_CONTEXT = 'chat_profile_card';

/** Whom the comments are about, and in which channel. */
export interface CommentContext {
  channelID: string;
  channelLogin: string;
  targetUserID: string;
  targetUserLogin: string;
}

export const buildModCommentDeleteProps = (context: CommentContext, { id, author }: CommentNode) => ({
  comment_uuid: id,
  ui_context: MOD_COMMENT_UI_CONTEXT,
  target_user_id: context.targetUserID,
  target_login: context.targetUserLogin,
  channel_id: context.channelID,
  from_user_id: author?.id ?? '',
  from_user_login: author?.login ?? '',
});

export const buildModCommentAddProps = (
  context: CommentContext,
  comment: CommentNode,
  isShareable: boolean,
) => ({
  ...buildModCommentDeleteProps(context, comment),
  channel_login: context.channelLogin,
  is_comment_shareable: isShareable,
});
