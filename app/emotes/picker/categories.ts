import {
  EMOTE_PICKER_CONTEXT,
  type EmotePickerContext,
  type EmoteSection,
  type SectionEmote,
} from '../model';

const { FrequentlyUsed, CurrentChannel, Unlocked, Global } = EMOTE_PICKER_CONTEXT;

export type RecentEmote = Omit<SectionEmote, 'context'>;

export interface NavCategory {
  key: string;
  context: EmotePickerContext;
  label: string;
}

/** Puts the frequently used emotes, if there are any, in a section before the others. */
export function withFrequentlyUsed(
  recents: readonly RecentEmote[],
  sections: readonly EmoteSection[],
  title: string,
): readonly EmoteSection[] {
  if (recents.length === 0) return sections;
  const emotes = recents.map((emote) => ({ ...emote, context: FrequentlyUsed }));
  return [
    { id: 'recent', category: FrequentlyUsed, title, emotes, avatarURL: null, ownerLogin: null },
    ...sections,
  ];
}

/** The sections that have a tab. The others are reached by scrolling. */
export const buildNavCategories = (sections: readonly EmoteSection[]): NavCategory[] =>
  [FrequentlyUsed, CurrentChannel, Unlocked, Global].flatMap((context) => {
    const section = sections.find(({ category }) => category === context);
    return section ? { key: section.id, context, label: section.title } : [];
  });

/** What the picker offers, for analytics. Only the frequently used emotes are listed by id. */
export const buildEmoteCategoriesAvailable = (sections: readonly EmoteSection[]) =>
  sections.map(({ category, emotes }) => ({
    category_name: category,
    emotes_count: emotes.length,
    ...(category === FrequentlyUsed && { emotes: emotes.map(({ id }) => id) }),
  }));
