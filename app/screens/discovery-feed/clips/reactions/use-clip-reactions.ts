import type { ApolloClient } from '@apollo/client';
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useRef } from 'react';
import { noop, useLatestRef } from '#app/platform';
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

const acceptedPayload = (__typename: string) => ({ __typename, error: null });
const isAccepted = (payload: { error?: unknown } | null | undefined) => Boolean(payload && !payload.error);

async function sendReaction(
  client: ApolloClient,
  { slug, channelId }: ClipKey,
  reaction: Reaction,
  reactionType: ReactionType,
) {
  const { data } = await client.mutate({
    mutation: UPDATE_REACTION_MUTATION,
    variables: { input: { channelID: channelId, contentID: slug, contentType: 'CLIP', reactionType } },
    optimisticResponse: {
      updateReactionByContentKey: acceptedPayload('UpdateReactionByContentKeyPayload'),
    },
    update: (cache, result) =>
      isAccepted(result.data?.updateReactionByContentKey) && writeReaction(cache, slug, reaction),
  });
  return isAccepted(data?.updateReactionByContentKey);
}

async function sendRemoval(client: ApolloClient, { slug, channelId }: ClipKey) {
  const { data } = await client.mutate({
    mutation: REMOVE_REACTION_MUTATION,
    variables: { input: { channelID: channelId, contentID: slug, contentType: 'CLIP' } },
    optimisticResponse: {
      removeReactionByContentKey: acceptedPayload('RemoveReactionByContentKeyPayload'),
    },
    update: (cache, result) =>
      isAccepted(result.data?.removeReactionByContentKey) && writeReaction(cache, slug, undefined),
  });
  return isAccepted(data?.removeReactionByContentKey);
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
  const own = useQuery(CURRENT_REACTIONS_QUERY, { variables, skip: !isLoggedIn });
  const reactions = available.data?.availableReactionsByContentType?.reactions ?? [];
  const isLoading = available.loading || own.loading;
  const latest = useLatestRef(options);
  const queue = useRef(Promise.resolve());

  /** Returns whether any reactions have loaded. If not, reports an error and repeats the failed queries. */
  function ensureLoaded(): boolean {
    if (totals.error) totals.refetch().catch(noop);
    if (reactions.length > 0 && !own.error) return true;
    available.refetch().catch(noop);
    if (isLoggedIn) own.refetch().catch(noop);
    options.onError();
    return false;
  }

  async function change(
    reaction: Reaction,
    reactionType: ReactionType,
    actionDetails: string,
  ): Promise<void> {
    const before = readCurrentReaction(client.cache, slug);
    const action = before === reactionType ? 'remove' : before ? 'update' : 'add';
    latest.current.onReactionAnimate(action === 'remove' ? undefined : reactionType);
    const request =
      action === 'remove'
        ? sendRemoval(client, options)
        : sendReaction(client, options, reaction, reactionType);
    if (await request.catch(() => false))
      latest.current.onClipReact({ action, actionDetails, reactionType, reactions });
    else latest.current.onError();
  }

  return {
    reactions,
    current: own.data?.currentReactionsByContentKeys?.reactions?.[0]?.reaction,
    breakdown: buildBreakdown(totals.data?.aggregateReactionsBreakdownByContentKeys?.totals?.[0]),
    isLoading,
    ensureLoaded,
    /** Sets the viewer's reaction, or removes it if it has this type already. */
    applyReaction(type: ReactionType, actionDetails = 'picker'): void {
      if (!isLoggedIn || isLoading || !ensureLoaded()) return;
      const reaction = reactions.find((candidate) => candidate.type === type);
      if (reaction) queue.current = queue.current.then(() => change(reaction, type, actionDetails));
    },
  };
}
