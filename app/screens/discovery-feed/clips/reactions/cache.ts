/*
 * Reads and writes one clip's reaction in the Apollo cache. A write first reads the viewer's saved
 * reaction, then stores the new one, and passes both to the count update, so that the viewer's
 * reaction and the clip's totals move together. The order matters, because the counts depend on
 * the reaction that the write replaces.
 */
import type { ApolloCache } from '@apollo/client';
import {
  AGGREGATE_REACTIONS_BREAKDOWN_FRAGMENT,
  CURRENT_REACTIONS_QUERY,
  clipKeyVariables,
  type Reaction,
  type ReactionAggregate,
  type ReactionType,
} from './queries';

/** The viewer's saved reaction, or the one that shows while a change is in flight. */
export function readCurrentReaction(
  cache: ApolloCache,
  slug: string,
  asShown = false,
): ReactionType | undefined {
  const options = { query: CURRENT_REACTIONS_QUERY, variables: clipKeyVariables(slug) };
  // With true, the read includes optimistic layers, so a change that isn't saved yet is seen too.
  const data = cache.readQuery(options, asShown);
  return data?.currentReactionsByContentKeys?.reactions?.[0]?.reaction?.type ?? undefined;
}

function moveCount(aggregate: ReactionAggregate, from: ReactionType | undefined, to: Reaction | undefined) {
  // From LIKE to LOVE gives LIKE -1 and LOVE +1. The same type on both sides gives 0, and so does
  // an entry without a type.
  const deltaOf = (type: Reaction['type']) => (type ? Number(type === to?.type) - Number(type === from) : 0);
  const totalBreakdown = aggregate.totalBreakdown?.map((entry) => ({
    ...entry,
    count: Math.max(0, entry.count + deltaOf(entry.reaction?.type ?? null)),
  }));
  // A type that nobody had used has no entry to raise, so one is added with count 1. A missing
  // breakdown stays missing and ends as null.
  if (to && totalBreakdown?.every(({ reaction }) => reaction?.type !== to.type)) {
    const entry = { __typename: 'ReactionAssetAggregate', count: 1, reaction: to };
    totalBreakdown.push(entry);
  }
  // A first reaction adds 1, a removal takes 1, and a switch of type leaves the total as it was.
  const totalCount = Math.max(0, aggregate.totalCount + Number(Boolean(to)) - Number(Boolean(from)));
  return { ...aggregate, totalCount, totalBreakdown: totalBreakdown ?? null };
}

/** Writes the viewer's reaction to a clip, or its removal, and moves the counts with it. */
export function writeReaction(cache: ApolloCache, slug: string, reaction: Reaction | undefined): void {
  // Must come before the write below, which replaces this value.
  const before = readCurrentReaction(cache, slug);
  const own = reaction && {
    __typename: 'CurrentReactionByContentKey',
    id: slug,
    type: 'CLIP' as const,
    reaction,
  };
  // A removal is stored as a list that holds null, which reads back as no reaction.
  const current = { __typename: 'CurrentReactionsByContentKeys', reactions: [own ?? null], error: null };
  cache.writeQuery({
    query: CURRENT_REACTIONS_QUERY,
    variables: clipKeyVariables(slug),
    data: { currentReactionsByContentKeys: current },
  });
  // Without a cached aggregate the callback returns undefined, and Apollo then writes nothing.
  cache.updateFragment(
    {
      id: `AggregateReactionsBreakdownByContentKey:${slug}`,
      fragment: AGGREGATE_REACTIONS_BREAKDOWN_FRAGMENT,
      fragmentName: 'AggregateReactionsBreakdownByContentKeyFragment',
    },
    (aggregate) => (aggregate ? moveCount(aggregate, before, reaction) : undefined),
  );
}
