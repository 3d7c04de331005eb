import type { ApolloClient } from '@apollo/client';
import type { MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components/format';
import {
  BLOCK_USER_MUTATION,
  blockUserCacheUpdate,
  UNBLOCK_USER_MUTATION,
  unblockUserCacheUpdate,
} from '#app/graphql/viewer';
import { reportBlocksChanged } from '#app/host';
import type { AnalyticsProperties, RefusablePayload } from '#app/platform';
import { saveLatest } from '#app/platform';

export type BlockMode = 'block' | 'unblock';

const NOTICES = {
  block: defineMessages({
    done: { id: 'Block.blocked', defaultMessage: 'Blocked {displayName}' },
    unchanged: { id: 'Block.alreadyBlocked', defaultMessage: '{displayName} is already blocked' },
    failed: { id: 'Block.blockFailed', defaultMessage: 'Unable to block user. Please try again' },
  }),
  unblock: defineMessages({
    done: { id: 'Block.unblocked', defaultMessage: 'Unblocked {displayName}' },
    unchanged: { id: 'Block.notBlocked', defaultMessage: '{displayName} was not blocked' },
    failed: { id: 'Block.unblockFailed', defaultMessage: 'Unable to unblock user. Please try again' },
  }),
};

/** The codes for a user who already is in the requested state. */
const UNCHANGED_CODES = { block: 'TARGET_ALREADY_BLOCKED', unblock: 'TARGET_NOT_BLOCKED' };

type BlockOutcome =
  /** The message of `notice` takes the value `displayName`. */
  | { status: 'done' | 'unchanged' | 'failed'; notice: MessageDescriptor }
  /** The viewer has decided again meanwhile, or didn't pass a step that the service wanted: there is nothing to say. */
  | { status: 'dropped' };

/**
 * Blocks or unblocks a user, and updates the block list here and on the host's other surfaces. Never rejects.
 * `sourceContext` tells the service where a block was made; an unblock takes none.
 */
export async function changeBlock(
  client: ApolloClient,
  mode: BlockMode,
  targetUserID: string,
  sourceContext?: 'FEED',
): Promise<BlockOutcome> {
  const variables = { input: { targetUserID, ...(sourceContext && { sourceContext }) } };
  const isBlock = mode === 'block';
  const outcome = await saveLatest<RefusablePayload>({
    subject: `block/${targetUserID}`,
    value: mode,
    send: () =>
      isBlock
        ? client.mutate({ mutation: BLOCK_USER_MUTATION, variables }).then(({ data }) => data?.blockUser)
        : client.mutate({ mutation: UNBLOCK_USER_MUTATION, variables }).then(({ data }) => data?.unblockUser),
    unchangedCode: UNCHANGED_CODES[mode],
  });
  if (outcome.status === 'replaced' || outcome.status === 'declined') return { status: 'dropped' };
  const isUnchanged = outcome.status === 'refused' && outcome.code === UNCHANGED_CODES[mode];
  if (outcome.status !== 'done' && !isUnchanged) return { status: 'failed', notice: NOTICES[mode].failed };
  (isBlock ? blockUserCacheUpdate : unblockUserCacheUpdate)(client.cache, targetUserID);
  reportBlocksChanged();
  const status = isUnchanged ? 'unchanged' : 'done';
  return { status, notice: NOTICES[mode][status] };
}

/** The properties of "chat_ignore_client", the event of a block. */
export const buildChatIgnoreProps = (
  source: 'chat_card' | 'chat_command',
  viewer: { id?: string | null; login?: string | null } | null | undefined,
  target: { id: string; login: string },
): AnalyticsProperties => ({
  ui_context: source,
  from_login: viewer?.login ?? '',
  from_id: viewer?.id ?? 0,
  ignored_login: target.login,
  ignored_id: target.id,
});
