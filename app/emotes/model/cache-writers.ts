import type { ApolloCache } from '@apollo/client';
import { graphql } from '#app/graphql';
import { CHAT_EMOTE_SETS_QUERY } from './emote-sets';

export interface EmoteSetEmote {
  id: string;
  setID: string;
  token: string;
  type: string;
  assetType: string | null;
  modifierCodes: readonly string[];
}

export interface EmoteSetOwner {
  id: string;
  login: string;
  displayName: string;
  profileImageURL: string | null;
}

const OWNER_PICTURE_FRAGMENT = graphql(`
  fragment EmoteSetOwnerPicture on User { profileImageURL(width: 70) }
`);

/** Fills in a missing picture from the cache: an empty one would replace that channel's picture everywhere. */
function withKnownPicture(cache: ApolloCache, owner: EmoteSetOwner) {
  const user = { __typename: 'User' as const, ...owner };
  const known = cache.readFragment({ id: cache.identify(user), fragment: OWNER_PICTURE_FRAGMENT });
  return { ...user, profileImageURL: owner.profileImageURL ?? known?.profileImageURL ?? null };
}

/**
 * Makes emotes usable in a channel without a refetch. They join the first emote's set, and a token that another set
 * holds moves. Writes nothing while the channel's sets aren't cached.
 */
export function addEmotesToChatEmoteSetsCache(
  cache: ApolloCache,
  channelID: string,
  emotes: readonly EmoteSetEmote[],
  owner: EmoteSetOwner | null,
): void {
  const setID = emotes[0]?.setID;
  if (setID === undefined) return;
  const tokens = new Set<unknown>(emotes.map(({ token }) => token));
  const added = emotes.map(({ modifierCodes, ...emote }) => ({
    __typename: 'Emote' as const,
    ...emote,
    modifiers: modifierCodes.map((code) => ({ __typename: 'EmoteModifier' as const, code })),
  }));
  cache.updateQuery({ query: CHAT_EMOTE_SETS_QUERY, variables: { channelID } }, (answer) => {
    const channel = answer?.channel;
    if (!channel?.self) return;
    const sets = (channel.self.availableEmoteSets ?? []).map((set) => {
      const kept = (set.emotes ?? []).filter((emote) => !tokens.has(emote?.token));
      if (set.id === setID) return { ...set, emotes: [...kept, ...added] };
      return kept.length === (set.emotes?.length ?? 0) ? set : { ...set, emotes: kept };
    });
    if (!sets.some(({ id }) => id === setID)) {
      const set = {
        __typename: 'EmoteSet',
        id: setID,
        emotes: added,
        owner: owner && withKnownPicture(cache, owner),
      };
      sets.push(set);
    }
    return { ...answer, channel: { ...channel, self: { ...channel.self, availableEmoteSets: sets } } };
  });
}

/** Takes emotes out of a channel's cached sets. A set that loses its last emote goes too. */
export function removeEmotesFromChatEmoteSetsCache(
  cache: ApolloCache,
  channelID: string,
  emoteIds: readonly string[],
): void {
  const ids = new Set<unknown>(emoteIds);
  cache.updateQuery({ query: CHAT_EMOTE_SETS_QUERY, variables: { channelID } }, (answer) => {
    const channel = answer?.channel;
    const before = channel?.self?.availableEmoteSets;
    if (!channel?.self || !before?.some(({ emotes }) => emotes?.some((emote) => ids.has(emote?.id)))) return;
    const sets = before.flatMap((set) => {
      const kept = (set.emotes ?? []).filter((emote) => !ids.has(emote?.id));
      if (kept.length === (set.emotes?.length ?? 0)) return set;
      return kept.length > 0 ? { ...set, emotes: kept } : [];
    });
    return { ...answer, channel: { ...channel, self: { ...channel.self, availableEmoteSets: sets } } };
  });
}
