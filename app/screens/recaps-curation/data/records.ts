import { chooseAsset, resolveClipSourceURL, type ServiceClip } from './assets';

export const ALL_CURATION_CURATOR_ROLES = ['CREATOR', 'EDITOR', 'COMMUNITY'] as const;
export type CuratorRole = (typeof ALL_CURATION_CURATOR_ROLES)[number];

/** What the carousel and the filmstrip show of a clip. */
export interface CurationClip {
  id: string;
  slug: string;
  title: string;
  durationSeconds: number;
  thumbnailURL: string | null;
  aspectRatio: number | null;
  curatorName: string | null;
  sourceURL: string | null;
  portraitCreationState: string | null;
}

export interface RecapClip extends CurationClip {
  streamOffsetSeconds: number | null;
}

export interface CandidateClip extends CurationClip {
  curatorRole: CuratorRole | 'UNKNOWN';
  isInRecap: boolean;
}

export interface CurationRecap {
  id: string;
  title: string | null;
  state: string | null;
  postedAt: string | null;
  clips: readonly RecapClip[];
}

/** The place of each clip in the recap by slug, counted from 1. */
export type RecapPositions = ReadonlyMap<string, number>;

interface RecapEntry {
  streamOffsetSeconds: number | null;
  clip: ServiceClip | null;
}

interface ServiceRecap extends Omit<CurationRecap, 'clips'> {
  clips: readonly RecapEntry[] | null;
}

export interface CandidateEdge {
  node: {
    clip: ServiceClip | null;
    curatorRole: string | null;
    isInRecap: boolean | null;
  } | null;
}

function mapClip(clip: ServiceClip | null | undefined): CurationClip | null {
  if (!clip?.id || !clip.slug) return null;
  const asset = chooseAsset(clip.assets);
  return {
    id: clip.id,
    slug: clip.slug,
    title: clip.title ?? '',
    durationSeconds: clip.durationSeconds ?? 0,
    thumbnailURL: asset?.thumbnailURL ?? null,
    aspectRatio: asset?.aspectRatio ?? null,
    curatorName: asset?.curator?.displayName ?? null,
    sourceURL: resolveClipSourceURL(clip.assets, clip.playbackAccessToken),
    portraitCreationState: asset?.creationState ?? null,
  };
}

function mapRecapClip({ clip, streamOffsetSeconds }: RecapEntry): RecapClip | null {
  const mapped = mapClip(clip);
  return mapped && { ...mapped, streamOffsetSeconds };
}

export function mapRecap({ recap }: { recap?: ServiceRecap | null }): CurationRecap | null {
  if (!recap) return null;
  const clips = (recap.clips ?? []).flatMap((entry) => mapRecapClip(entry) ?? []);
  return { id: recap.id, title: recap.title, state: recap.state, postedAt: recap.postedAt ?? null, clips };
}

/** A role that the service has added since this version counts as unknown. */
const roleOf = (role: string | null | undefined): CandidateClip['curatorRole'] =>
  ALL_CURATION_CURATOR_ROLES.find((known) => known === role) ?? 'UNKNOWN';

export const mapCandidates = (parent: {
  recapCandidates: { edges: readonly CandidateEdge[] | null } | null;
}): CandidateClip[] =>
  (parent.recapCandidates?.edges ?? []).flatMap(({ node }) => {
    const clip = mapClip(node?.clip);
    return clip
      ? { ...clip, curatorRole: roleOf(node?.curatorRole), isInRecap: node?.isInRecap ?? false }
      : [];
  });
