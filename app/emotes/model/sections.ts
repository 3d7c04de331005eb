/*
 * Sorts a flat list of emotes into the picker's titled sections. Each emote is classified by type
 * and owner, which gives a group key that decides its section and a category that decides the
 * section's rank and title. Locked previews are merged in afterwards, because they belong in the
 * current channel's section or, failing that, where it would have stood. The functions return new
 * arrays or the input itself, and leave their arguments unchanged.
 */
import { GLOBAL_OWNER_ID, type PickerEmote } from './emote-sets';

export const EMOTE_PICKER_CONTEXT = {
  FrequentlyUsed: 'frequently_used',
  Popular: 'popular',
  CurrentChannel: 'current_channel',
  OtherChannel: 'other_subbed_channel',
  Collectible: 'collectible',
  ChannelPoints: 'channel_points',
  Zelvane: 'zelvane',
  Unlocked: 'unlocked',
  Global: 'global',
} as const;
/**
 * Derived from the object's values, so a new context fails to compile until it also has a rank in
 * EMOTE_SECTION_ORDER.
 */
export type EmotePickerContext = (typeof EMOTE_PICKER_CONTEXT)[keyof typeof EMOTE_PICKER_CONTEXT];

/**
 * The rank of each kind of section. Rank 3 is for other channels' sections that begin with a commerce mega-set emote.
 */
const EMOTE_SECTION_ORDER: Record<EmotePickerContext, number> = {
  frequently_used: 0,
  popular: 0,
  current_channel: 1,
  other_subbed_channel: 2,
  collectible: 4,
  channel_points: 5,
  zelvane: 6,
  unlocked: 7,
  global: 8,
};

/**
 * Must cover the kinds of offer in offers.ts, since lockedEmotesOf copies an offer's kind into
 * unlockKind.
 */
export type UnlockKind = 'subscribe' | 'follow' | 'zibs';

export interface SectionEmote {
  id: string;
  token: string;
  setID: string;
  type: string;
  context: EmotePickerContext;
  modifierCodes?: readonly string[];
  /** A preview of an emote that the viewer can't use yet. */
  locked?: boolean;
  unlockKind?: UnlockKind;
}

export interface EmoteSection {
  id: string;
  category: EmotePickerContext;
  title: string;
  emotes: readonly SectionEmote[];
  avatarURL: string | null;
  ownerLogin: string | null;
}

export type EmoteSectionTitles = Record<
  'channelPoints' | 'zelvane' | 'unlocked' | 'global' | 'legendary',
  string
>;

/**
 * Emotes with the same groupKey share a section. The key also becomes the section's id, so it has
 * to be unique to that section.
 */
interface Classification {
  category: EmotePickerContext;
  groupKey: string;
}

export const isChannelCategory = (category: EmotePickerContext): boolean =>
  category === 'current_channel' || category === 'other_subbed_channel';

/**
 * The order of the checks is the rule: type first, then global ownership, then the current
 * channel. Without a channelId, a channel's emotes go to 'other:' plus the owner's id.
 */
export function classifyEmote({ type, ownerID }: PickerEmote, channelId?: string): Classification {
  switch (type) {
    case 'CHANNEL_POINTS':
      return { category: 'channel_points', groupKey: 'cp' };
    case 'ZELVANE':
    case 'TROVIK':
      return { category: 'zelvane', groupKey: 'zelvane' };
    case 'AURIX':
    case 'NIMBO':
    case 'TWO_FACTOR':
      return { category: 'unlocked', groupKey: 'unlocked' };
    case 'COLLECTIONS':
      return { category: 'collectible', groupKey: 'collectible' };
    // Decided before the owner is compared with channelId, so a commerce emote never joins 'cur',
    // even when the current channel owns it. It does share its key with the owner's other emotes,
    // as 'other:pax' does in the tests.
    case 'MEGA_COMMERCE':
      return { category: 'other_subbed_channel', groupKey: `other:${ownerID}` };
  }
  if (type === 'GLOBALS' || type === 'SMILIES' || ownerID === GLOBAL_OWNER_ID)
    return { category: 'global', groupKey: 'global' };
  if (ownerID === channelId) return { category: 'current_channel', groupKey: 'cur' };
  return { category: 'other_subbed_channel', groupKey: `other:${ownerID}` };
}

/**
 * Categories left out here, such as the channel ones, are titled with the set's name.
 */
const TITLE_KEYS: Partial<Record<EmotePickerContext, keyof EmoteSectionTitles>> = {
  channel_points: 'channelPoints',
  zelvane: 'zelvane',
  unlocked: 'unlocked',
  global: 'global',
  collectible: 'legendary',
};

export function sectionTitle(category: EmotePickerContext, setName: string, titles: EmoteSectionTitles) {
  const key = TITLE_KEYS[category];
  return key ? titles[key] : setName;
}

/** Groups emotes into the picker's sections, in display order. */
export function buildEmoteSections(
  emotes: readonly PickerEmote[],
  titles: EmoteSectionTitles,
  channelId?: string,
): EmoteSection[] {
  const groups = new Map<string, { rank: number; section: EmoteSection; members: SectionEmote[] }>();
  for (const emote of emotes) {
    const { id, token, setID, type, modifierCodes } = emote;
    const { category, groupKey } = classifyEmote(emote, channelId);
    let group = groups.get(groupKey);
    // The first emote of a group fixes the section's title, avatar, login and rank; later ones
    // only add themselves.
    if (!group) {
      const owner = isChannelCategory(category) ? emote : null;
      // The section holds this same array as its emotes, so the pushes below reach it without
      // another copy.
      const members: SectionEmote[] = [];
      const section = {
        id: groupKey,
        category,
        title: sectionTitle(category, emote.setName, titles),
        emotes: members,
        avatarURL: owner?.avatarURL ?? null,
        ownerLogin: owner?.ownerLogin ?? null,
      };
      // A commerce emote that opens a section gives 2 + 1 = 3, after other channels but before
      // collectibles at 4. If a subscription emote of the same owner comes first, the rank stays
      // 2.
      group = { rank: EMOTE_SECTION_ORDER[category] + (type === 'MEGA_COMMERCE' ? 1 : 0), section, members };
      groups.set(groupKey, group);
    }
    group.members.push({ id, token, setID, type, modifierCodes, context: category });
  }
  // The sort is stable and a Map keeps insertion order, so sections of equal rank stay in the
  // order in which their first emotes appeared.
  return [...groups.values()].sort((a, b) => a.rank - b.rank).map(({ section }) => section);
}

/** Appends locked previews to the current channel's section, which is created if the viewer has none. */
export function mergeLockedEmotesIntoSections(
  sections: readonly EmoteSection[],
  locked: readonly SectionEmote[],
  title = '',
  avatarURL: string | null = null,
  ownerLogin: string | null = null,
): readonly EmoteSection[] {
  if (locked.length === 0) return sections;
  const own = sections.find(({ category }) => category === 'current_channel');
  // The existing section keeps its own title and avatar; the title, avatar and login arguments
  // serve only a newly created one.
  if (own)
    return sections.map((section) =>
      section === own ? { ...own, emotes: [...own.emotes, ...locked] } : section,
    );
  // Sections of rank 0 stay in front: after one frequently used section the previews go in at
  // index 1. If every section has rank 0, or there are none, they go at the end.
  const found = sections.findIndex(({ category }) => EMOTE_SECTION_ORDER[category] > 0);
  const at = found < 0 ? sections.length : found;
  return [
    ...sections.slice(0, at),
    { id: 'cur:locked-previews', category: 'current_channel', title, emotes: locked, avatarURL, ownerLogin },
    ...sections.slice(at),
  ];
}

/** One variant of the emote for each of its modifier codes. */
export const buildModifiedEmotes = <Emote extends Pick<SectionEmote, 'id' | 'token' | 'modifierCodes'>>(
  emote: Emote,
): Emote[] =>
  (emote.modifierCodes ?? []).map((code) => ({
    ...emote,
    id: `${emote.id}_${code}`,
    token: `${emote.token}_${code}`,
    modifierCodes: [],
  }));
