/*
 * Queries a channel's current execution and turns it into the payload that can seed the card. The
 * fetch hands back whatever execution it finds; whether that is a live Trovik is decided only in
 * isLiveTrovikExecution, which ongoingTrovikToPayload asks before it builds anything. Both take
 * the time as a parameter, so one reading of the clock can serve a whole call.
 */
import type { ApolloClient } from '@apollo/client';
import { graphql } from '#app/graphql';
import { clock, toPhoneTimeText } from '#app/platform';
import { isTrovikTrainExecution } from '#app/pubsub';
import { TROVIK_RESTING_CALLOUT } from './callouts';
import { type TrovikPayload, trovikDamageState } from './payload';

const GET_ONGOING_TROVIK_QUERY = graphql(`
  query GetOngoingTrovik($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        zelvane {
          execution {
            id
            isActive
            endedAt
            expiresAt
            variantTrainDetails {
              __typename
              ... on TrovikTrainDetails {
                id
                deteriorationStage
              }
            }
            self {
              isEligibleForRewards
            }
          }
        }
      }
    }
  }
`);

/** The channel's current execution, which may be an ordinary Zelvane. */
export interface OngoingExecution {
  id: string;
  isActive?: boolean | null;
  endedAt?: string | null;
  expiresAt?: string | null;
  variantTrainDetails?: { __typename: string; deteriorationStage?: string | null } | null;
  self?: { isEligibleForRewards?: boolean | null } | null;
}

export interface OngoingTrovikAnswer {
  /** Null if the channel has none. */
  execution: OngoingExecution | null;
  /**
   * Set only while `execution` is null, so a null execution without an error means that the query
   * found none.
   */
  error?: unknown;
}

/** Reads the channel's execution. Only without one does a partial failure count as an error. */
export async function fetchOngoingTrovik(
  client: ApolloClient,
  channelID: string,
): Promise<OngoingTrovikAnswer> {
  // With the error policy 'all', Apollo returns partial data next to the errors, which the choice
  // below depends on. 'no-cache' makes each call ask the server and stores nothing.
  const { data, error } = await client.query({
    query: GET_ONGOING_TROVIK_QUERY,
    variables: { channelID },
    fetchPolicy: 'no-cache',
    errorPolicy: 'all',
  });
  const execution = data?.user?.channel?.zelvane?.execution ?? null;
  return { execution, error: execution ? undefined : error };
}

export function isLiveTrovikExecution(
  execution: OngoingExecution | null | undefined,
  now = clock().now(),
): boolean {
  if (!execution || !isTrovikTrainExecution(execution)) return false;
  // An expiry that doesn't parse compares as false, and so counts as none.
  const hasExpired = Date.parse(toPhoneTimeText(execution.expiresAt) ?? '') <= now;
  // A missing `isActive` counts as active; only an explicit false rules the execution out. An
  // expiry equal to `now` has already passed.
  return execution.isActive !== false && !execution.endedAt && !hasExpired;
}

/**
 * Seeding passes the pipeline's running count as `hitNonce`. If a card started from 0 after
 * earlier hits, the next update would look like growth and play a hit.
 */
export function ongoingTrovikToPayload(
  execution: OngoingExecution | null | undefined,
  channelID: string,
  channelLogin: string | undefined,
  now = clock().now(),
  hitNonce = 0,
): TrovikPayload | null {
  // The null test is repeated here because the boolean result of isLiveTrovikExecution doesn't
  // narrow the type for the lines below.
  if (!execution || !isLiveTrovikExecution(execution, now)) return null;
  return {
    trovikID: execution.id,
    channelID,
    ...(channelLogin && { channelLogin }),
    damageState: trovikDamageState(execution.variantTrainDetails?.deteriorationStage),
    ...(execution.expiresAt && { expiresAt: toPhoneTimeText(execution.expiresAt) }),
    callout: TROVIK_RESTING_CALLOUT,
    calloutPhase: 'shown',
    hitNonce,
  };
}
