/*
 * Loads a clip's reactions and counts and the viewer's own reaction, and applies changes to them.
 * A change is compared with the reaction now showing, written to the cache for display, and sent
 * as an update or a removal. The cache keeps it for good only when the service's payload has no
 * error. The callbacks then report success or failure to the component.
 */
import type { ApolloCache, ApolloClient } from '@apollo/client';
import { useApolloClient, useQuery } from '@apollo/client/react';
import { showInCache } from '#app/graphql';
import { isFailure, noop, type RefusablePayload, saveLatest, useLatestRef } from '#app/platform';
import { readCurrentReaction, writeReaction } from './cache';
import { buildBreakdown, type ReactionChange } from './model';
import {
  AGGREGATE_REACTIONS_BREAKDOWN_QUERY,
  AVAILABLE_REACTIONS_QUERY,
  CURRENT_REACTIONS_QUERY,
  clipKeyVariables,
  REMOVE_REACTION_MUTATION,
  type Reaction,
  type ReactionType,
  UPDATE_REACTION_MUTATION,
} from './queries';

interface ClipKey {
  slug: string;
  channelId: string;
}

type Payload = { error?: unknown } | null | undefined;
/**
 * Reduces a payload to the form that saveLatest judges. The error's details are dropped, and a
 * missing payload stays null.
 */
const refusableOf = (payload: Payload): RefusablePayload | null =>
  payload ? { error: payload.error ? 'REFUSED' : null } : null;

/**
 * Sends a removal when there is no reaction or it has no type, and an update otherwise. Both end
 * in the same cache write.
 */
async function sendReaction(
  client: ApolloClient,
  { slug, channelId }: ClipKey,
  reaction: Reaction | undefined,
) {
  const key = { channelID: channelId, contentID: slug, contentType: 'CLIP' as const };
  // A payload with an error, or none at all, writes nothing, so the saved reaction and counts stay
  // as they were.
  const update = (cache: ApolloCache, payload: Payload) =>
    payload && !payload.error && writeReaction(cache, slug, reaction);
  if (!reaction?.type) {
    const { data } = await client.mutate({
      mutation: REMOVE_REACTION_MUTATION,
      variables: { input: key },
      update: (cache, { data }) => update(cache, data?.removeReactionByContentKey),
    });
    return refusableOf(data?.removeReactionByContentKey);
  }
  const { data } = await client.mutate({
    mutation: UPDATE_REACTION_MUTATION,
    variables: { input: { ...key, reactionType: reaction.type } },
    update: (cache, { data }) => update(cache, data?.updateReactionByContentKey),
  });
  return refusableOf(data?.updateReactionByContentKey);
}

export interface ClipReactionsOptions extends ClipKey {
  isLoggedIn: boolean;
  /** Called when a change is sent; the type is undefined for a removal. */
  onReactionAnimate(type: ReactionType | undefined): void;
  /** Called once the service has accepted a change. */
  onClipReact(change: ReactionChange): void;
  onError(): void;
}

/** One clip's reactions and the viewer's own. Changes show at once, and are sent one after another. */
export function useClipReactions(options: ClipReactionsOptions) {
  const { slug, channelId, isLoggedIn } = options;
  const client = useApolloClient();
  const variables = clipKeyVariables(slug);
  const available = useQuery(AVAILABLE_REACTIONS_QUERY, {
    variables: { contentType: 'CLIP', channelID: channelId },
  });
  const totals = useQuery(AGGREGATE_REACTIONS_BREAKDOWN_QUERY, { variables });
  // Skipped for a logged-out viewer: the query then doesn't load, so it can't hold isLoading at
  // true.
  const own = useQuery(CURRENT_REACTIONS_QUERY, { variables, skip: !isLoggedIn });
  const reactions = available.data?.availableReactionsByContentType?.reactions ?? [];
  // The counts are left out, so a viewer can react before they arrive or when they fail.
  const isLoading = available.loading || own.loading;
  // A change outlives the render that began it, so its callbacks are taken from the newest
  // options.
  const latest = useLatestRef(options);

  /** Returns whether any reactions have loaded. If not, reports an error and repeats the failed queries. */
  function ensureLoaded(): boolean {
    // Failed counts are fetched again but don't stop the viewer from reacting.
    if (totals.error) totals.refetch().catch(noop);
    // An error on the viewer's own reaction counts as not loaded, since add, update and remove
    // can't be told apart without it.
    if (reactions.length > 0 && !own.error) return true;
    available.refetch().catch(noop);
    if (isLoggedIn) own.refetch().catch(noop);
    options.onError();
    return false;
  }

  // Shows, sends and reports one change. It works out the action before anything is written, since
  // writing would change the reaction it compares with.
  async function change(pressed: Reaction, type: ReactionType, actionDetails: string): Promise<void> {
    // Reads the reaction as shown, so a second quick press on LIKE sees the first one and removes
    // it.
    const before = readCurrentReaction(client.cache, slug, true);
    // With LIKE showing, LIKE gives "remove" and LOVE gives "update"; with nothing showing, both
    // give "add".
    const action = before === type ? 'remove' : before ? 'update' : 'add';
    const reaction = action === 'remove' ? undefined : pressed;
    latest.current.onReactionAnimate(reaction && type);
    // The slug in the subject keeps changes to different clips apart. The request uses the options
    // from the press, so it names the clip that was pressed even if the hook has moved to another.
    const outcome = await saveLatest({
      subject: `clip-reaction/${slug}`,
      value: reaction ? type : null,
      show: () => showInCache(client, (cache) => writeReaction(cache, slug, reaction)),
      send: () => sendReaction(client, options, reaction),
    });
    // An outcome that is neither done nor a failure calls nothing, so a run of quick presses is
    // reported once.
    if (outcome.status === 'done')
      latest.current.onClipReact({ action, actionDetails, reactionType: type, reactions });
    if (isFailure(outcome)) latest.current.onError();
  }

  return {
    reactions,
    current: own.data?.currentReactionsByContentKeys?.reactions?.[0]?.reaction,
    /** Undefined until the counts have loaded. */
    breakdown:
      totals.data && buildBreakdown(totals.data.aggregateReactionsBreakdownByContentKeys?.totals?.[0]),
    isLoading,
    ensureLoaded,
    /** Sets the viewer's reaction, or removes it if it has this type already. */
    applyReaction(type: ReactionType, actionDetails = 'picker'): void {
      // isLoading is tested before ensureLoaded, which would otherwise report an error and refetch
      // while the first queries still run.
      if (!isLoggedIn || isLoading || !ensureLoaded()) return;
      const reaction = reactions.find((candidate) => candidate.type === type);
      // A type that the channel doesn't offer is ignored without an error.
      if (reaction) void change(reaction, type, actionDetails);
    },
  };
}
