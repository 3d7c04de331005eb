/*
 * Turns the feed rows around an ad slot into the compact entries that its request carries for
 * targeting. Rows first become requester items: streams and clips keep their content, shelves and
 * recaps hold nested items, and ads are a bare id. The payload is then built from the items just
 * before and after the slot's index, so the order of the list must be that of the feed.
 */
import type { FeedNode, RecapCard } from '../../model';

type Maybe<T> = T | null | undefined;

/** A feed item, as far as ads are targeted by it. */
export interface FeedAdRequesterItem {
  type: 'FeedAd' | 'FeedStream' | 'FeedClip' | 'FeedShelf' | 'FeedRecap';
  /** The broadcaster's id for a stream or a clip. */
  id: string;
  content?: {
    broadcaster?: Maybe<{ id: string }>;
    game?: Maybe<{ id?: string; isMature?: Maybe<boolean> }>;
    language?: Maybe<string>;
    freeformTags?: Maybe<readonly Maybe<{ name?: Maybe<string> }>[]>;
    contentClassificationLabels?: Maybe<readonly Maybe<{ id?: Maybe<string> }>[]>;
  };
  subItems?: FeedAdRequesterItem[];
}

export type AdjacentItemEntry =
  | { chanid: string; catid?: string; tags?: string; content_labels?: string; mat?: boolean }
  | { sub_items: AdjacentItemEntry[] };

const FILLER: AdjacentItemEntry = { chanid: '' };

function contentItem(
  type: 'FeedStream' | 'FeedClip',
  content: Maybe<FeedAdRequesterItem['content']>,
): FeedAdRequesterItem | null {
  // A row without a broadcaster keeps its place in the list with an empty id; it is dropped only
  // when its entry is extracted.
  return content ? { type, id: content.broadcaster?.id ?? '', content } : null;
}

/**
 * A recap card takes the form of a clip by its creator, so it goes through the same extraction as
 * a real one.
 */
const recapCardItem = ({ creatorId, clipAdTargeting: targeting }: RecapCard): FeedAdRequesterItem => ({
  type: 'FeedClip',
  id: creatorId,
  content: {
    broadcaster: { id: creatorId },
    game: targeting?.gameId ? { id: targeting.gameId, isMature: targeting.gameIsMature } : null,
    language: targeting?.language,
    contentClassificationLabels: targeting?.contentLabelIds.map((id) => ({ id })),
  },
});

/** Converts a row for ad targeting. Null for a row that says nothing about an ad beside it. */
export function edgeToRequesterItem(
  node: Maybe<FeedNode>,
  recapCards: readonly RecapCard[],
): FeedAdRequesterItem | null {
  switch (node?.__typename) {
    case 'FeedAd':
      // An ad stays in the list so that a slot can be found by its id. It has no content, so as a
      // neighbour it yields no entry.
      return { type: 'FeedAd', id: node.id };
    case 'FeedStream':
    case 'FeedClip':
      return contentItem(node.__typename, node.content);
    case 'FeedShelf': {
      // Only clips count here, so a shelf with nothing but streams ends as null.
      const subItems = (node.items ?? []).flatMap(
        (item) => (item.__typename === 'FeedClip' && contentItem('FeedClip', item.content)) || [],
      );
      return subItems.length > 0 ? { type: 'FeedShelf', id: '', subItems } : null;
    }
    case 'FeedRecap':
      return recapCards.length > 0
        ? { type: 'FeedRecap', id: node.id, subItems: recapCards.map(recapCardItem) }
        : null;
    default:
      return null;
  }
}

/**
 * Blanks go before joining, and an empty result becomes undefined: "A" and "" give "A", while ""
 * alone gives undefined.
 */
const joined = (values: readonly Maybe<string>[] = []) => values.filter(Boolean).join('|') || undefined;

export function extractAdjacentItem(item: FeedAdRequesterItem | undefined): AdjacentItemEntry | null {
  if (item?.subItems) {
    const entries = item.subItems.flatMap((subItem) => extractAdjacentItem(subItem) ?? []);
    return entries.length > 0 ? { sub_items: entries } : null;
  }
  const { broadcaster, game, language, freeformTags, contentClassificationLabels } = item?.content ?? {};
  if (!broadcaster?.id) return null;
  // JSON.stringify leaves out undefined keys, so an entry can shrink to its chanid. A null
  // isMature would be written out, hence its change to undefined.
  return {
    chanid: broadcaster.id,
    catid: game?.id,
    tags: joined([
      ...(freeformTags ?? []).map((tag) => tag?.name),
      language && `auto_lang_${language.toLowerCase()}`,
    ]),
    content_labels: joined(contentClassificationLabels?.map((label) => label?.id)),
    mat: game?.isMature ?? undefined,
  };
}

/** The slot's two neighbours. The server wants exactly two, so a filler stands in for a missing one. */
export function buildAdjacentItemsPayload(
  items: readonly FeedAdRequesterItem[],
  index: number,
): AdjacentItemEntry[] {
  // An index past either end reads undefined and adds nothing. A missing first neighbour lets the
  // second move up: an ad before and clip 2 after give clip 2, then a filler.
  const neighbours = [items[index - 1], items[index + 1]].flatMap((item) => extractAdjacentItem(item) ?? []);
  return [...neighbours, FILLER, FILLER].slice(0, 2);
}
