/*
 * Turns the contents of an opening into the pages of the prompt's card. Each result becomes a page
 * with its emote in the banner, its name and variants in the body, and buttons that depend on its
 * position. An opening without results gives one page about duplicates. The claim and share
 * actions come from the caller, so nothing here changes state.
 */
import type { IntlShape } from 'react-intl';
import { ChatPromptCalloutCopy, type ChatPromptCardPage } from '#app/callouts/prompt';
import { defineMessages } from '#app/components';
import { rarityAccentColor, rarityBannerImageURL } from '#app/emotes';
import { type ChestOpenResult, emoteRarityFromTier, legendaryEmotesMessages } from '#app/emotes/chests';
import { noop } from '#app/platform';
import type { ChestOpenEvent } from '#app/pubsub';
import { RevealBody, RevealEmote } from './reveal-views';

const BANNER_IMAGE_SCALE = 1.7;

const messages = defineMessages({
  next: { id: 'ChestReveal.next', defaultMessage: 'Next' },
  claimAll: { id: 'ChestReveal.claimAll', defaultMessage: 'Claim All' },
  duplicates: {
    id: 'ChestReveal.duplicates',
    defaultMessage: '{count, plural, one {You found # duplicate} other {You found # duplicates}}',
  },
  duplicatesHint: {
    id: 'ChestReveal.duplicatesHint',
    defaultMessage: 'Duplicates count towards a bonus chest.',
  },
});

interface RevealOptions {
  intl: IntlShape;
  ownedBefore: ReadonlySet<string>;
  /** The banner of an opening that gave only duplicates. */
  emptyChest: ChatPromptCardPage['bannerArt'];
  claim(): void;
  share: (() => void) | undefined;
}

/**
 * A tier that `emoteRarityFromTier` can't map leaves out the background keys altogether. The key
 * on the emote makes React mount a new one for a different emote, so its entrance plays again on
 * the next page.
 */
function bannerOf({ emoteID, token, tier: chestTier }: ChestOpenResult) {
  const tier = emoteRarityFromTier(chestTier);
  const color = tier && rarityAccentColor(tier);
  const uri = tier && rarityBannerImageURL(tier);
  return {
    bannerPosition: 'top',
    bannerArt: <RevealEmote key={emoteID} emoteID={emoteID} token={token} />,
    ...(color && { bannerBackgroundColor: color }),
    ...(uri && { bannerBackgroundImage: { uri, resizeMode: 'stretch', scale: BANNER_IMAGE_SCALE } }),
  } satisfies Partial<ChatPromptCardPage>;
}

/** One page for each new emote, or a single page when all were duplicates. */
export function buildRevealPages(
  { results, duplicatesOpened }: ChestOpenEvent,
  { intl, ownedBefore, emptyChest, claim, share }: RevealOptions,
): ChatPromptCardPage[] {
  const total = results.length;
  const claimAll = {
    text: intl.formatMessage(messages.claimAll),
    navigation: 'dismiss',
    callback: claim,
  } as const;
  // Differs from `claimAll` in its text alone: it dismisses the card and claims too.
  const viewAll = { ...claimAll, text: intl.formatMessage(legendaryEmotesMessages.viewAll) };

  // Positions start at 1. With three results, pages 1 and 2 get "Next" with the claim button
  // beside it, and page 3 gets the claim button alone. A single result gets share and view buttons
  // if it can be shared, otherwise the claim button.
  function buttonsAt(position: number): Pick<ChatPromptCardPage, 'primaryCTA' | 'secondaryCTA'> {
    if (position < total) {
      const text = intl.formatMessage(messages.next);
      return { primaryCTA: { text, navigation: 'next', callback: noop }, secondaryCTA: claimAll };
    }
    if (total > 1 || !share) return { primaryCTA: claimAll };
    return {
      primaryCTA: {
        text: intl.formatMessage(legendaryEmotesMessages.share),
        accessibilityHint: intl.formatMessage(legendaryEmotesMessages.shareHint),
        navigation: 'dismiss',
        callback: share,
      },
      secondaryCTA: viewAll,
    };
  }

  if (total === 0) {
    const heading = intl.formatMessage(messages.duplicates, { count: duplicatesOpened });
    const body = (
      <ChatPromptCalloutCopy
        heading={heading}
        subheading={intl.formatMessage(messages.duplicatesHint)}
        align="center"
      />
    );
    return [
      { announcement: heading, body, bannerPosition: 'top', bannerArt: emptyChest, primaryCTA: viewAll },
    ];
  }
  return results.map((result, index) => {
    // Emotes from earlier pages count as owned, so the strip fills up along the way. For results
    // A, B and C, page 1 gets `ownedBefore` as it was, and page 3 gets it with A and B added. C
    // itself is left out, as the strip lights the earned emote anyway.
    const ownedTokens = new Set([...ownedBefore, ...results.slice(0, index).map(({ token }) => token)]);
    return {
      announcement: result.token,
      body: <RevealBody result={result} position={index + 1} total={total} ownedTokens={ownedTokens} />,
      bodyFullBleed: true,
      ...bannerOf(result),
      ...buttonsAt(index + 1),
    };
  });
}
