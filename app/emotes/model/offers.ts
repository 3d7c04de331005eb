/*
 * Turns a channel's answer into a flat list of offers, each pairing its terms with the emotes that
 * it unlocks. The other two functions compare those offers with the viewer's usable emotes: one
 * adds the follower emotes to the usable ones, the other makes locked previews of what is left.
 * After a follow, the first must run before the second, or the new follower's emotes still show as
 * locked. Both match emotes by token, not by id.
 */
import { type DocumentType, graphql } from '#app/graphql';
import { emoteSetName, type PickerEmote } from './emote-sets';
import type { SectionEmote } from './sections';

export const CHANNEL_EMOTE_OFFERS_QUERY = graphql(`
  query ChannelEmoteOffers($channelID: ID!) {
    user(id: $channelID) {
      id
      login
      displayName
      profileImageURL(width: 70)
      subscriptionProducts {
        id
        tier
        emotes {
          id
          setID
          token
          type
        }
      }
    }
    channel(id: $channelID) {
      id
      localEmoteSets {
        id
        emotes {
          id
          setID
          token
          type
        }
      }
      zibsBadgeTierEmotes {
        id
        setID
        token
        type
        zibsBadgeTierSummary {
          threshold
          self {
            isUnlocked
            numberOfZibsUntilUnlock
          }
        }
      }
    }
  }
`);

type Answer = DocumentType<typeof CHANNEL_EMOTE_OFFERS_QUERY> | undefined;

type Terms =
  | { kind: 'subscribe'; tier: string }
  | { kind: 'follow' }
  | { kind: 'zibs'; threshold: number; zibsToGo: number };

/** One way to unlock some of a channel's emotes. */
export type EmoteOffer = Terms & { emotes: readonly PickerEmote[] };

/**
 * The nullable fields let one shape accept the emotes of products, local sets and badge tiers
 * alike.
 */
interface OfferedEmote {
  id: string;
  setID?: string | null;
  token?: string | null;
  type?: string | null;
}

/** A channel's offers in the order of their previews: following, each subscription tier, cheering. */
export function emoteOffersOf(answer: Answer): EmoteOffer[] {
  // Every offered emote takes its owner fields from the user, so without one there are no offers,
  // even if the channel part has data.
  const owner = answer?.user;
  if (!owner) return [];
  const set = {
    ownerID: owner.id,
    setName: emoteSetName(owner, ''),
    avatarURL: owner.profileImageURL ?? null,
    ownerLogin: owner.login ?? null,
    modifierCodes: [],
  };
  // An emote without a token is dropped, since the token is what later steps match on. A missing
  // setID or type becomes an empty string.
  const offer = (terms: Terms, emotes: readonly OfferedEmote[]): EmoteOffer => ({
    ...terms,
    emotes: emotes.flatMap(({ id, setID, token, type }) =>
      token ? { ...set, id, token, setID: setID ?? '', type: type ?? '' } : [],
    ),
  });
  const local = (answer.channel?.localEmoteSets ?? []).flatMap(({ emotes }) => emotes ?? []);
  // The order decides more than the layout: lockedEmotesOf gives a shared emote to the first offer
  // that has it. Offers left with no emotes are filtered out at the end.
  return [
    offer(
      { kind: 'follow' },
      local.filter(({ type }) => type === 'FOLLOWER'),
    ),
    ...(owner.subscriptionProducts ?? []).flatMap((product) =>
      product?.tier ? offer({ kind: 'subscribe', tier: product.tier }, product.emotes ?? []) : [],
    ),
    ...(answer.channel?.zibsBadgeTierEmotes ?? []).map((emote) => {
      const threshold = emote.zibsBadgeTierSummary?.threshold ?? 0;
      // Without the viewer's own progress, the whole threshold remains: a threshold of 1000 gives
      // 1000 to go. A reported 0 is kept, because ?? replaces only null and undefined.
      const zibsToGo = emote.zibsBadgeTierSummary?.self?.numberOfZibsUntilUnlock ?? threshold;
      return offer({ kind: 'zibs', threshold, zibsToGo }, [emote]);
    }),
  ].filter(({ emotes }) => emotes.length > 0);
}

/** Adds the channel's follower emotes, so that a new follower has them before the sets are fetched again. */
export function withFollowerEmotes(
  usable: readonly PickerEmote[],
  offers: readonly EmoteOffer[],
): readonly PickerEmote[] {
  const tokens = new Set(usable.map(({ token }) => token));
  const missing = offers
    .find(({ kind }) => kind === 'follow')
    ?.emotes.filter(({ token }) => !tokens.has(token));
  // The same array comes back when nothing is missing, so memoized callers see no change.
  return missing?.length ? [...usable, ...missing] : usable;
}

/** Previews of the offered emotes that the viewer can't use. An emote in several offers appears once. */
export function lockedEmotesOf(
  offers: readonly EmoteOffer[],
  usable: readonly PickerEmote[],
): SectionEmote[] {
  const taken = new Set(usable.map(({ token }) => token));
  return offers.flatMap(({ kind, emotes }) =>
    emotes.flatMap(({ id, token, setID, type }): SectionEmote | [] => {
      if (taken.has(token)) return [];
      // Marking the token here removes repeats across offers. With tier 1000 holding a, and tier
      // 2000 holding a and b, the result is a from the first and b from the second.
      taken.add(token);
      return { id, token, setID, type, context: 'current_channel', locked: true, unlockKind: kind };
    }),
  );
}
