import type { GraphQLRequest, Resolver, Resolvers } from '../../part';
import { clipBySlug, type WorldClip, type WorldUser, type WorldVideo } from '../../world';
import {
  clipsOf,
  curatorRoleOf,
  lastStreamOf,
  postRecap,
  type Recap,
  recapsOf,
  watchedClipsOf,
} from './state';

const MAX_CLIPS = 10;
const MAX_TITLE_LENGTH = 100;

const ORDERS = {
  POPULAR: (a: WorldClip, b: WorldClip) => b.viewCount - a.viewCount,
  RECENT: (a: WorldClip, b: WorldClip) => b.createdAt.localeCompare(a.createdAt),
  CHRONOLOGICAL: (a: WorldClip, b: WorldClip) => a.videoOffsetSeconds - b.videoOffsetSeconds,
};

interface CandidateArguments {
  sort?: keyof typeof ORDERS | null;
  curatorRoles?: string[] | null;
}

function addClipToRecap(channelId: string, clipSlug: string, { world, viewer }: GraphQLRequest) {
  if (viewer?.id !== channelId) return { error: 'FORBIDDEN' };
  const stream = lastStreamOf(world, viewer);
  const clip = clipBySlug(world, clipSlug);
  if (!stream || !clip) return { error: 'NOT_FOUND' };
  const hasFailed = clip.assets.every(({ creationState }) => creationState === 'FAILED');
  if (clip.broadcaster !== viewer || hasFailed) return { error: 'INVALID_CLIP' };
  if (clip.video !== stream) return { error: 'CLIP_NOT_IN_SESSION' };
  const recap = recapsOf(world).get(channelId) ?? postRecap(world, stream, [], null);
  if (recap.clips.includes(clip)) return { error: 'CLIP_ALREADY_IN_RECAP' };
  if (recap.clips.length >= MAX_CLIPS) return { error: 'MAX_CLIPS_REACHED' };
  recap.clips.push(clip);
  return { recap };
}

/** A mutation of the viewer's own recap. `change` returns an error code to refuse. */
const ownRecapMutation =
  <Input>(change: (recap: Recap, input: Input, request: GraphQLRequest) => string | undefined): Resolver =>
  (_source, { input }, request) => {
    const recap = [...recapsOf(request.world).values()].find(({ id }) => id === input.recapID);
    if (!recap) return { error: 'NOT_FOUND' };
    const error = recap.channel === request.viewer ? change(recap, input, request) : 'FORBIDDEN';
    return error ? { error } : { recap };
  };

export const resolvers: Resolvers = {
  Query: {
    recap: (_source, { id, channelID }, { world }) =>
      [...recapsOf(world).values()].find((recap) => recap.id === id || recap.channel.id === channelID),
  },
  User: {
    streamSummaries(channel: WorldUser, { startedAt }, { world, viewer }) {
      if (viewer !== channel) return null;
      const video = lastStreamOf(world, channel);
      if (!video || (startedAt && Date.parse(startedAt) !== Date.parse(String(video.recordedAt)))) return [];
      const streamRecap = { video, isAutoPublishEnabled: true, recap: recapsOf(world).get(channel.id) };
      return [
        { startedAt: video.recordedAt, clipsCreated: clipsOf(world, video).length, video, streamRecap },
      ];
    },
  },
  StreamRecap: {
    recapCandidates: (
      { video, recap }: { video: WorldVideo; recap?: Recap },
      { sort, curatorRoles }: CandidateArguments,
      { world },
    ) =>
      clipsOf(world, video)
        .sort(ORDERS[sort ?? 'POPULAR'])
        .map((clip) => ({
          id: clip.id,
          clip,
          curatorRole: curatorRoleOf(clip.curator, video.owner),
          isInRecap: recap?.clips.includes(clip) ?? false,
        }))
        .filter(({ curatorRole }) => curatorRoles?.includes(curatorRole) ?? true),
  },
  Recap: {
    clips: ({ clips }: Recap) =>
      clips.map((clip) => ({ clip, streamOffsetSeconds: clip.videoOffsetSeconds })),
    self(recap: Recap, _args, { world, viewer }) {
      if (!viewer) return null;
      const watched = watchedClipsOf(world).get(`${viewer.id}:${recap.id}`) ?? 0;
      const isDone = watched >= recap.clips.length;
      return {
        clipResumeIndex: isDone ? 0 : watched,
        watchedStatus: isDone ? 'WATCHED' : watched > 0 ? 'PARTIALLY_WATCHED' : 'UNWATCHED',
      };
    },
  },
  Mutation: {
    addClipToRecap: (_source, { input }, request) => addClipToRecap(input.channelID, input.clipSlug, request),
    removeClipFromRecap: ownRecapMutation<{ clipSlug: string }>((recap, { clipSlug }) => {
      if (!recap.clips.some(({ slug }) => slug === clipSlug)) return 'NOT_FOUND';
      recap.clips = recap.clips.filter(({ slug }) => slug !== clipSlug);
    }),
    updateRecap: ownRecapMutation<{ title: string }>((recap, input) => {
      const title = input.title.trim();
      if (!title) return 'TITLE_REQUIRED';
      if (title.length > MAX_TITLE_LENGTH) return 'TITLE_TOO_LONG';
      recap.title = title;
    }),
    deleteRecap: ownRecapMutation(
      (recap, _input, { world }) => void recapsOf(world).delete(recap.channel.id),
    ),
  },
};
