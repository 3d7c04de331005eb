import * as v from 'valibot';
import type { FactQuery, ReadResult } from '#app/platform';
import { modLog } from '#app/pubsub/topics';
import { type PubsubMessage, readPushData, usePageStore, usePushedFact } from '#web/platform';

const optionalText = v.nullish(v.string(), '');

const MODERATION_ACTION = v.object({
  id: v.nullish(v.string()),
  moderation_action: v.string(),
  target_user_id: optionalText,
  target_user_login: optionalText,
  /** The target's login, then what the action takes: seconds, a reason, a message's text and id. */
  args: v.nullish(v.array(optionalText), []),
  created_by: optionalText,
  created_by_user_id: optionalText,
});

export type ModerationActionData = v.InferOutput<typeof MODERATION_ACTION>;

export const readModerationAction = (message: PubsubMessage): ModerationActionData | null =>
  readPushData(message, 'moderation_action', MODERATION_ACTION);

/**
 * Calls `fold` with every raw message that a channel's moderators are sent, and refetches `query` when some may have been
 * missed. Silent while signed out.
 */
export function useModeratorActionsListener<Answer extends ReadResult>(
  channelID: string | null | undefined,
  fold: (message: PubsubMessage, reread: () => void) => void,
  query: FactQuery<Answer>,
  onReread?: (answer: Answer) => void,
): void {
  const userID = usePageStore((state) => state.currentUser?.id);
  usePushedFact({ topic: modLog(userID, channelID).topic, fold, query, onReread });
}
