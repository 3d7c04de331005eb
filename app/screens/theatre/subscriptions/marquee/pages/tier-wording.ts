/*
 * Chooses and formats the title and subtitle for a tier's page from its numbers of emotes and
 * modifiers and whether it has GIFs. Two pure functions pick message keys, and formatTierCaption
 * turns the keys into text. The subtitle's choice also carries the counts that its message needs,
 * so the message and its values are decided in one place.
 */
import type { IntlShape } from 'react-intl';
import type { TierNumber } from '#app/commerce/subscriptions';
import { defineMessages } from '#app/components';
import type { TierMarqueeData } from '../data';

const titles = defineMessages({
  benefits: { id: 'BenefitsMarquee.title', defaultMessage: 'Unlock Tier {tier, number} perks' },
  fallback: {
    id: 'BenefitsMarquee.titleFallback',
    defaultMessage: 'Show your support with Tier {tier, number}',
  },
});

/**
 * Each kind has a twin for tiers with GIFs. The placeholders in a message must match the counts
 * that marqueeSubtitleKind returns for its kind, or react-intl can't fill them in.
 */
const subtitles = defineMessages({
  tier3: {
    id: 'BenefitsMarquee.tier3',
    defaultMessage:
      'Everything in Tier 2, plus {emotes, plural, one {# top-tier emote} other {# top-tier emotes}}',
  },
  gifsTier3: {
    id: 'BenefitsMarquee.gifsTier3',
    defaultMessage:
      'GIFs, everything in Tier 2 and {emotes, plural, one {# top-tier emote} other {# top-tier emotes}}',
  },
  all: {
    id: 'BenefitsMarquee.all',
    defaultMessage:
      '{emotes, plural, one {# emote} other {# emotes}} and {modifiers, plural, one {# emote modifier} other {# emote modifiers}}',
  },
  gifsAll: {
    id: 'BenefitsMarquee.gifsAll',
    defaultMessage: 'GIFs in chat, {emotes, plural, one {# emote} other {# emotes}} and emote modifiers',
  },
  emotesOnly: {
    id: 'BenefitsMarquee.emotesOnly',
    defaultMessage: '{emotes, plural, one {# emote} other {# emotes}} to use in every chat',
  },
  gifsEmotesOnly: {
    id: 'BenefitsMarquee.gifsEmotesOnly',
    defaultMessage: 'GIFs in chat and {emotes, plural, one {# emote} other {# emotes}}',
  },
  modifiersOnly: {
    id: 'BenefitsMarquee.modifiersOnly',
    defaultMessage: '{modifiers, plural, one {# modifier} other {# modifiers}} to restyle your emotes',
  },
  gifsModifiersOnly: {
    id: 'BenefitsMarquee.gifsModifiersOnly',
    defaultMessage: 'GIFs in chat and {modifiers, plural, one {# emote modifier} other {# emote modifiers}}',
  },
  fallback: { id: 'BenefitsMarquee.fallback', defaultMessage: 'Help keep the streams coming' },
  gifsFallback: { id: 'BenefitsMarquee.gifsFallback', defaultMessage: 'Send GIFs in chat' },
});

interface Subtitle {
  kind: keyof typeof subtitles;
  emotes?: number;
  modifiers?: number;
}

/**
 * GIFs play no part here: a tier with GIFs but no emotes or modifiers gets the fallback title.
 */
export const marqueeTitleKind = (numEmotes: number, numModifiers: number): keyof typeof titles =>
  numEmotes || numModifiers ? 'benefits' : 'fallback';

/**
 * The cases run from the most specific to the least, so their order matters. Tier 2 with 12 emotes
 * and 3 modifiers gives "12 emotes and 3 emote modifiers"; with GIFs it gives "GIFs in chat, 12
 * emotes and emote modifiers".
 */
export function marqueeSubtitleKind(
  tier: TierNumber,
  emotes: number,
  modifiers: number,
  gifs = false,
): Subtitle {
  // Must come first: tier 3 with 5 emotes and 2 modifiers would otherwise match the next case and
  // lose the reference to Tier 2. Without emotes, tier 3 is worded like the other tiers.
  if (tier === 3 && emotes > 0) return { kind: gifs ? 'gifsTier3' : 'tier3', emotes };
  // The GIF wording names the modifiers without a number, so their count isn't returned.
  if (emotes > 0 && modifiers > 0)
    return gifs ? { kind: 'gifsAll', emotes } : { kind: 'all', emotes, modifiers };
  if (emotes > 0) return { kind: gifs ? 'gifsEmotesOnly' : 'emotesOnly', emotes };
  if (modifiers > 0) return { kind: gifs ? 'gifsModifiersOnly' : 'modifiersOnly', modifiers };
  return { kind: gifs ? 'gifsFallback' : 'fallback' };
}

export function formatTierCaption(intl: IntlShape, tier: TierNumber, benefits: TierMarqueeData) {
  const { numEmotes, numModifiers, hasGifs } = benefits;
  // What remains beside the kind is exactly the set of values for the message.
  const { kind, ...counts } = marqueeSubtitleKind(tier, numEmotes, numModifiers, hasGifs);
  return {
    title: intl.formatMessage(titles[marqueeTitleKind(numEmotes, numModifiers)], { tier }),
    subtitle: intl.formatMessage(subtitles[kind], counts),
  };
}
