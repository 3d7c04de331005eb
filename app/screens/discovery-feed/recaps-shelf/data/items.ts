/*
 * Turns the recaps bar's response into the flat list of cards that the shelf draws. Recaps and
 * stories share one set of fields, and `kind` tells which IDs come with them. An entry that can't
 * be shown becomes null on the way and is dropped at the end, so it doesn't cost the others their
 * place.
 */
import { parseAtMs } from '../../model';
import type { RecapsBarData } from './query';
import { drawableClips, type Recap, type RecapChannel, recapAtMs, recapTitle } from './recap';

interface ShelfItemFields {
  /**
   * Carries a prefix for its source, so the viewer's own recap as `self_7` stays distinct from the
   * same recap among the entries as `recap_7`.
   */
  id: string;
  creatorId: string | null;
  creatorLogin: string | null;
  creatorDisplayName: string | null;
  creatorAvatarUrl: string | null;
  thumbnailUrl: string | null;
  thumbnailFallbackUrls?: readonly string[];
  title: string;
  atMs: number | null;
}

export interface RecapItem extends ShelfItemFields {
  kind: 'selfRecap' | 'recap';
  recapId: string;
  streamStartAt: string | null;
}

interface StoryItem extends ShelfItemFields {
  kind: 'story';
  /**
   * Narrower than the shared field: a story without a creator gets no card, so code that opens a
   * story can rely on this ID.
   */
  creatorId: string;
  storyId: string;
  storyPreviewId: string;
}

/** One card of a recaps shelf. */
export type RecapsShelfItem = RecapItem | StoryItem;

type BarEntry = NonNullable<NonNullable<RecapsBarData['announcementsRecapsBar']>['items']>[number];

const creatorFields = (channel: RecapChannel | null | undefined) => ({
  creatorId: channel?.id ?? null,
  creatorLogin: channel?.login ?? null,
  creatorDisplayName: channel?.displayName ?? null,
  creatorAvatarUrl: channel?.profileImageURL ?? null,
});

/** A recap's card, or null if none of its clips can be shown. */
export function toRecapItem(
  recap: Recap,
  kind: RecapItem['kind'],
  idPrefix: string,
  clips = drawableClips(recap),
): RecapItem | null {
  // The first clip supplies the thumbnail and is passed on for the title; the others become
  // fallback pictures in their order.
  const [first, ...others] = clips;
  if (!first) return null;
  return {
    id: idPrefix + recap.id,
    kind,
    recapId: recap.id,
    ...creatorFields(recap.channel),
    thumbnailUrl: first.thumbnailUrl,
    thumbnailFallbackUrls: others.map(({ thumbnailUrl }) => thumbnailUrl),
    title: recapTitle(recap, first),
    atMs: recapAtMs(recap),
    streamStartAt: recap.streamStartAt ?? null,
  };
}

function toEntryItem({ channel, content }: BarEntry): RecapsShelfItem | null {
  if (!content) return null;
  if (content.__typename === 'Recap') {
    // The recap's own channel wins, and the entry's fills in when that is missing.
    return toRecapItem({ ...content, channel: content.channel ?? channel }, 'recap', 'recap_');
  }
  const { story } = content;
  if (!story?.creator) return null;
  // A story may lack content. It keeps its card, with an empty title and no thumbnail.
  const { caption, flattenedAsset, thumbnailAssetURL } = story.content ?? {};
  return {
    id: `story_${content.id}`,
    kind: 'story',
    storyId: story.id,
    storyPreviewId: content.id,
    ...creatorFields(story.creator),
    creatorId: story.creator.id,
    thumbnailUrl: flattenedAsset?.thumbnailURL || thumbnailAssetURL || null,
    title: (caption ?? []).map((token) => ('plainText' in token ? token.plainText : '')).join(''),
    atMs: parseAtMs(content.recap?.latestClipAt) ?? parseAtMs(story.createdAt),
  };
}

/** The viewer's own recap, then the entries in the server's order. */
export function mapRecapsShelfItems(data: RecapsBarData | undefined): RecapsShelfItem[] {
  const { creatorSelfRecap: own, items } = data?.announcementsRecapsBar ?? {};
  const ownItem = own && toRecapItem(own, 'selfRecap', 'self_', drawableClips(own, 'first'));
  // A missing item becomes an empty array, which `flatMap` flattens away: [null, A, null, B] gives
  // [A, B].
  return [ownItem, ...(items ?? []).map(toEntryItem)].flatMap((item) => item ?? []);
}
