/*
 * Filters and sorts the world's videos and clips for whichever owner test the caller passes in.
 * Each call copies the map's values first, so sorting never disturbs the world. Without a `sort`,
 * videos come newest first but clips most viewed first.
 */
import type { World, WorldClip, WorldVideo } from '../../world';

const DAY = 86_400_000;
/**
 * Infinity puts the start of ALL_TIME at minus infinity, which every valid date passes.
 */
const PERIOD_DAYS = { LAST_DAY: 1, LAST_WEEK: 7, LAST_MONTH: 30, ALL_TIME: Number.POSITIVE_INFINITY };

type Ranked = WorldVideo | WorldClip;
const mostViewedFirst = (a: Ranked, b: Ranked) => Number(b.viewCount) - Number(a.viewCount);
/**
 * Comparing as text gives the order in time only while all dates share one ISO format.
 */
const newestFirst = (a: Ranked, b: Ranked) => String(b.createdAt).localeCompare(String(a.createdAt));

export interface VideoArguments {
  type?: string;
  types?: string[];
  sort?: 'TIME' | 'VIEWS';
}

export function listVideos(
  world: World,
  belongs: (video: WorldVideo) => boolean,
  { type, types, sort }: VideoArguments,
): WorldVideo[] {
  // `types` wins over `type`. With neither, every type passes, but an empty `types` matches
  // nothing.
  const wanted = types ?? (type ? [type] : undefined);
  return [...world.videos.values()]
    .filter((video) => belongs(video) && (wanted?.includes(String(video.broadcastType)) ?? true))
    .sort(sort === 'VIEWS' ? mostViewedFirst : newestFirst);
}

export interface ClipCriteria {
  period?: keyof typeof PERIOD_DAYS;
  sort?: 'VIEWS_DESC' | 'CREATED_AT_DESC';
  role?: 'BROADCASTER' | 'CURATOR';
  /**
   * Only true filters; false lets featured clips through as well.
   */
  isFeatured?: boolean;
  broadcastIDs?: string[];
}

export function listClips(
  world: World,
  belongs: (clip: WorldClip) => boolean,
  { period = 'ALL_TIME', sort, isFeatured, broadcastIDs }: ClipCriteria,
): WorldClip[] {
  if (!Object.hasOwn(PERIOD_DAYS, period)) throw new Error(`unknown period "${period}"`);
  const since = world.now() - PERIOD_DAYS[period] * DAY;
  return [...world.clips.values()]
    .filter(
      (clip) =>
        belongs(clip) &&
        Date.parse(clip.createdAt) >= since &&
        (!isFeatured || clip.isFeatured) &&
        (broadcastIDs?.includes((clip.broadcast as { id: string } | undefined)?.id ?? '') ?? true),
    )
    .sort(sort === 'CREATED_AT_DESC' ? newestFirst : mostViewedFirst);
}
