/*
 * Applies messages about granted and revoked emotes to the cached emote sets of one channel. The
 * hook hands each message to applyEmoteEntitlements, which either removes the named emotes or adds
 * those that aren't cached yet, grouped by set. The actual writing is left to the two cache
 * writers, which do nothing while the channel's sets aren't cached.
 */
import type { ApolloCache } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { type EmoteEntitlementsMessage, useCachedFact, userEmoteEntitlements } from '#app/pubsub';
import {
  addEmotesToChatEmoteSetsCache,
  type EmoteSetEmote,
  type EmoteSetOwner,
  removeEmotesFromChatEmoteSetsCache,
} from './cache-writers';
import { CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf } from './emote-sets';

type EntitledSet = EmoteEntitlementsMessage['emote_sets'][number];

/**
 * The modifiers are always empty here, so writing an emote that is already cached would erase the
 * ones it has.
 */
const toEmoteSetEmote = (emote: EntitledSet['emotes'][number]): EmoteSetEmote => ({
  id: emote.id,
  setID: emote.set_id,
  token: emote.token,
  type: emote.type ?? '',
  assetType: emote.asset_type ?? null,
  modifierCodes: [],
});

const toEmoteSetOwner = ({ owner }: EntitledSet): EmoteSetOwner | null =>
  owner
    ? {
        id: owner.id,
        login: owner.login,
        displayName: owner.display_name,
        profileImageURL: owner.profile_image_url ?? null,
      }
    : null;

export function applyEmoteEntitlements(
  cache: ApolloCache,
  channelId: string,
  { action, emote_sets: sets }: EmoteEntitlementsMessage,
): void {
  // Removal goes by emote id alone, whatever set the message names. Every other action is handled
  // as a grant.
  if (action === 'REVOKE') {
    const ids = sets.flatMap(({ emotes }) => emotes.map(({ id }) => id));
    removeEmotesFromChatEmoteSetsCache(cache, channelId, ids);
    return;
  }
  // Read once, before the first write. If nothing is cached, no emote counts as known, and the
  // writer then skips them all itself.
  const before = chatEmoteSetsOf(
    cache.readQuery({ query: CHAT_EMOTE_SETS_QUERY, variables: { channelID: channelId } }),
  );
  // After a renewal or an upgrade, a grant names all emotes of the subscription, without their modifiers.
  const isKnown = ({ id, setID, token }: EmoteSetEmote) =>
    before?.some(
      (set) => set.id === setID && set.emotes?.some((emote) => emote?.id === id && emote.token === token),
    );
  for (const set of sets) {
    const emotes = set.emotes.map(toEmoteSetEmote).filter((emote) => !isKnown(emote));
    // The writer puts all emotes of a call into the first one's set, so each set id needs its own
    // call. A and B in "own" with C in "other" make two calls; a set whose emotes are all known
    // makes none.
    for (const setId of new Set(emotes.map(({ setID }) => setID))) {
      const group = emotes.filter(({ setID }) => setID === setId);
      // The owner in the message belongs to the enclosing set, so emotes that name a different set
      // are added without one.
      addEmotesToChatEmoteSetsCache(cache, channelId, group, setId === set.id ? toEmoteSetOwner(set) : null);
    }
  }
}

/** Keeps the channel's cached sets of the viewer's emotes current. Mount once per channel. */
export function useEmoteEntitlementsSync(
  userId: string | null | undefined,
  channelId: string | undefined,
): void {
  const client = useApolloClient();
  // The user's id is passed on only when there is a channel too, as a message can't be applied
  // without one.
  useCachedFact(userEmoteEntitlements(channelId && userId), {
    fold(message) {
      if (channelId) applyEmoteEntitlements(client.cache, channelId, message);
    },
    query: CHAT_EMOTE_SETS_QUERY,
    variables: { channelID: channelId ?? '' },
    newStreamOf: null,
  });
}
