import { useQuery } from '@apollo/client/react';
import * as v from 'valibot';
import { type DocumentType, graphql } from '#app/graphql';
import { userZibsBalance } from '#app/pubsub/topics';
import { type PubsubMessage, readPushData, usePubsubCacheUpdater } from '#web/platform';
import { ZibsBalanceMessageType } from '../cheering';

const ZIBS_BALANCE_QUERY = graphql(`
  query PortalZibsBalance {
    currentUser { id zibsBalance }
  }
`);

/** A balance push's `type`, which the page's push hooks filter on. */
const BALANCE_UPDATE = 'balance_update';
const BALANCE = v.object({ balance: v.pipe(v.number(), v.integer()) });

type Answer = DocumentType<typeof ZIBS_BALANCE_QUERY>;

function withPushedBalance(message: PubsubMessage & { message_type?: string }, answer: Answer): Answer {
  if (!answer.currentUser || message.message_type !== ZibsBalanceMessageType.BalanceUpdate) return answer;
  const update = readPushData(message, BALANCE_UPDATE, BALANCE);
  return update ? { ...answer, currentUser: { ...answer.currentUser, zibsBalance: update.balance } } : answer;
}

interface ZibsBalanceOptions {
  skip?: boolean;
  /** Follows pushes. One caller with this keeps every other caller current too. */
  liveUpdates?: { userID: string | null | undefined };
}

/** The viewer's Zibs; undefined until known, and while signed out. */
export function useZibsBalance({ skip = false, liveUpdates }: ZibsBalanceOptions = {}) {
  const { data } = useQuery(ZIBS_BALANCE_QUERY, { fetchPolicy: 'cache-and-network', skip });
  const topic = userZibsBalance(liveUpdates?.userID).topic ?? '';
  usePubsubCacheUpdater({
    query: ZIBS_BALANCE_QUERY,
    topic,
    type: BALANCE_UPDATE,
    mutator: withPushedBalance,
    skip: skip || !topic,
  });
  return { zibsBalance: data?.currentUser?.zibsBalance ?? undefined };
}
