import { type DocumentType, graphql } from '#app/graphql';

export const CHAT_EMOTE_SETS_QUERY = graphql(`
  query ChatEmoteSets($channelID: ID!) {
    channel(id: $channelID) {
      id
      self {
        id
        availableEmoteSets {
          id
          emotes {
            id
            setID
            token
            type
            assetType
            modifiers {
              code
            }
          }
          owner {
            id
            login
            displayName
            profileImageURL(width: 70)
          }
        }
      }
    }
  }
`);

type Answer = DocumentType<typeof CHAT_EMOTE_SETS_QUERY> | null | undefined;

/** The owner of the sets that belong to no channel. */
export const GLOBAL_OWNER_ID = 'global';

/** An emote that the viewer may use in a channel. */
export interface PickerEmote {
  id: string;
  /** The text typed to insert the emote. */
  token: string;
  setID: string;
  type: string;
  ownerID: string;
  setName: string;
  avatarURL: string | null;
  ownerLogin: string | null;
  modifierCodes: readonly string[];
}

export const chatEmoteSetsOf = (answer: Answer) => answer?.channel?.self?.availableEmoteSets ?? null;

export const emoteSetName = (
  owner: { displayName?: string | null; login?: string | null } | null | undefined,
  fallback: string,
): string => owner?.displayName || owner?.login || fallback;

/** Lists the emotes of all sets, one for each token: the first set that has it wins. */
export function flattenEmoteSets(answer: Answer, fallbackSetName: string): PickerEmote[] {
  const taken = new Set<string>();
  return (chatEmoteSetsOf(answer) ?? []).flatMap(({ emotes, owner }) => {
    const set = {
      ownerID: owner?.id || GLOBAL_OWNER_ID,
      setName: emoteSetName(owner, fallbackSetName),
      avatarURL: owner?.profileImageURL ?? null,
      ownerLogin: owner?.login ?? null,
    };
    return (emotes ?? []).flatMap((emote) => {
      if (!emote?.id || !emote.token || taken.has(emote.token)) return [];
      taken.add(emote.token);
      const codes = (emote.modifiers ?? []).flatMap((modifier) => modifier?.code || []);
      return {
        id: emote.id,
        token: emote.token,
        setID: emote.setID ?? '',
        type: emote.type ?? '',
        modifierCodes: [...new Set(codes)],
        ...set,
      };
    });
  });
}
