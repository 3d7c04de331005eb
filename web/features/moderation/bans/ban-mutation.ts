import type { VariablesOf } from '@graphql-typed-document-node/core';
import { formatShortDuration, withGraphQL } from '#web/platform';
import { writeBan } from './cache';
import { BAN_USER_MUTATION, type BanUserData } from './operations';

export interface BanUserProps {
  /**
   * Bans a user; with a `duration` (seconds, or a text such as "10m") it is a timeout. A refusal resolves too: check
   * `error` in the result.
   */
  banUserMutation(
    bannedUserLogin: string,
    duration?: number | string | null,
    reason?: string | null,
    userId?: string,
  ): Promise<BanUserData | undefined>;
}

/** Gives a component `banUserMutation` for the channel that `pickChannel` finds in its props. */
export function withBanUserMutation<Own extends object>(
  pickChannel: (props: Own) => { channelID: string | null | undefined },
) {
  return withGraphQL<Own, BanUserData, VariablesOf<typeof BAN_USER_MUTATION>, BanUserProps>(
    BAN_USER_MUTATION,
    {
      props: ({ ownProps, mutate }) => ({
        async banUserMutation(bannedUserLogin, duration = null, reason = null, userId) {
          const { channelID } = pickChannel(ownProps);
          if (!mutate || !channelID) throw new Error('Ban user mutation is not ready');
          const expiresIn = typeof duration === 'number' ? formatShortDuration(duration) : duration;
          try {
            const { data } = await mutate({
              variables: { input: { channelID, userId, bannedUserLogin, expiresIn, reason } },
              update: (cache, result) => writeBan(cache, channelID, result.data?.banUserFromChatRoom?.ban),
            });
            return data;
          } catch {
            throw new Error('Unable to ban user');
          }
        },
      }),
    },
  );
}
