/*
 * Lets viewers cut clips from live streams and then retitle and trim them. Both mutations remember
 * their transaction id per viewer, so a repeated request neither creates a second clip nor trims
 * twice. Saving changes the world's clip in place and starts a rendering, which is settled when
 * the clip's assets are next read. A control sets how later renderings end.
 */
import type { Domain, GraphQLRequest } from '../../part';
import { addClip, clipBySlug, perWorld, type WorldClip } from '../../world';
import { clipPermissionOf } from '../clip-permissions';
import { curatorRoleOf } from '../recaps';
import {
  RENDER_OUTCOMES,
  renderSettingsOf,
  settleRendering,
  startFirstRendering,
  startRendering,
} from './rendering';
import { transcriptOf } from './transcript';

const NEW_CLIP_SECONDS = 30;
const MIN_CLIP_SECONDS = 5;
const MAX_TITLE_LENGTH = 100;

/**
 * The start and end are measured within the cut that the transaction began with, not the latest
 * one.
 */
interface ClipEdit {
  transactionID: string;
  slug: string;
  title: string;
  startSeconds: number;
  endSeconds: number;
}

interface NewClip {
  transactionID: string;
  broadcastID: string;
  offsetSeconds: number;
}

/** The created clips by "<viewer id> <transaction id>". */
const createdClips = perWorld(() => new Map<string, WorldClip>());

function createClip(
  { transactionID, broadcastID, offsetSeconds }: NewClip,
  { world, viewer }: GraphQLRequest,
) {
  // Without a viewer the key starts with "undefined", but nothing is stored under it, because the
  // function returns before that.
  const transaction = `${viewer?.id} ${transactionID}`;
  const created = createdClips(world).get(transaction);
  if (created) return { clip: created };
  // Only channels that are live now are searched, so a broadcast that has ended can't be clipped.
  const stream = world.liveChannels().find((channel) => channel.stream?.id === broadcastID)?.stream;
  const { errorCode } = clipPermissionOf(world, stream?.broadcaster, viewer);
  if (errorCode || !stream || !viewer) return { error: errorCode };
  // The offset marks the end of the clip: 100.4 seconds gives a start of 70. An offset of 12 would
  // give -18, so the start is held at 0.
  const clip = addClip(world, stream.broadcaster, {
    id: `${stream.broadcaster.id}7${world.clips.size}`,
    title: stream.title,
    createdAt: new Date(world.now()).toISOString(),
    durationSeconds: NEW_CLIP_SECONDS,
    curator: viewer,
    broadcast: { id: stream.id },
    video: stream.archiveVideo,
    videoOffsetSeconds: Math.max(0, Math.round(offsetSeconds) - NEW_CLIP_SECONDS),
  });
  startFirstRendering(world, clip);
  createdClips(world).set(transaction, clip);
  return { clip };
}

/** The cut that each edit started from, by "<viewer id> <transaction id> <slug>". */
const editedCuts = perWorld(
  () => new Map<string, Pick<WorldClip, 'durationSeconds' | 'videoOffsetSeconds'>>(),
);

/**
 * Saves a title and a trim. Take a clip of 30 seconds at offset 70: trimming to 5–20 leaves 15
 * seconds at 75. Sending 0–30 in the same transaction restores 30 seconds at 70, because the
 * stored cut is used. Measured from the trimmed clip, that end would be refused.
 */
function editClip(
  { transactionID, slug, startSeconds, endSeconds, ...edit }: ClipEdit,
  { world, viewer }: GraphQLRequest,
) {
  if (!viewer) return { error: 'NOT_AUTHENTICATED' };
  const clip = clipBySlug(world, slug);
  if (!clip) return { error: 'NOT_FOUND' };
  // The clip's curator may edit it, and so may anyone whose role on the channel is not COMMUNITY.
  if (viewer !== clip.curator && curatorRoleOf(viewer, clip.broadcaster) === 'COMMUNITY') {
    return { error: 'FORBIDDEN' };
  }
  const title = edit.title.trim();
  if (!title) return { error: 'TITLE_REQUIRED' };
  if (title.length > MAX_TITLE_LENGTH) return { error: 'TITLE_TOO_LONG' };
  const transaction = `${viewer.id} ${transactionID} ${slug}`;
  const cut = editedCuts(world).get(transaction) ?? {
    durationSeconds: clip.durationSeconds,
    videoOffsetSeconds: clip.videoOffsetSeconds,
  };
  const durationSeconds = Math.round(endSeconds - startSeconds);
  // The minimum applies to the rounded length, so 4.5 seconds counts as 5 and passes.
  if (startSeconds < 0 || endSeconds > cut.durationSeconds || durationSeconds < MIN_CLIP_SECONDS) {
    return { error: 'INVALID_TRIM' };
  }
  // Stored only after the checks, so a refused edit leaves no entry behind.
  editedCuts(world).set(transaction, cut);
  const videoOffsetSeconds = cut.videoOffsetSeconds + Math.round(startSeconds);
  Object.assign(clip, { title, durationSeconds, videoOffsetSeconds });
  // Comes after the assignment, so that the rendering starts from a clip that already has its new
  // cut.
  startRendering(world, clip);
  return { clip };
}

export const clipEditing: Domain = {
  title: 'Clip editor',
  resolvers: {
    Clip: {
      assets(clip: WorldClip, _args, { world }) {
        // Must come before the return, so that a rendering settled by this call shows in the same
        // answer.
        settleRendering(world, clip);
        return clip.assets;
      },
      transcript: (clip, _args, { world }) => transcriptOf(world, clip),
    },
    ClipAsset: { layout: ({ type }) => (type === 'PORTRAIT' ? 'FULL_CROP' : 'ORIGINAL') },
    Mutation: {
      createClip: (_source, { input }, request) => createClip(input, request),
      editClip: (_source, { input }, request) => editClip(input, request),
    },
  },
  controls: {
    'clip-rendering': {
      about:
        'How the renderings of clips saved from now on end: "done", "failed" or "never", after "seconds".',
      example: { outcome: 'failed', seconds: 5 },
      run({ outcome = 'done', seconds = 5 }, { world }) {
        const known = RENDER_OUTCOMES.find((one) => one === outcome);
        if (!known) throw new Error(`The outcome is one of ${RENDER_OUTCOMES.join(', ')}`);
        // Changes the world's settings object in place, and only once the outcome is known to be
        // valid.
        Object.assign(renderSettingsOf(world), { outcome: known, seconds: Number(seconds) });
      },
    },
  },
  thingsToTry: [
    {
      title: 'Clip a stream',
      hint: 'Tap the video, then Clip. Trim it with the two thumbs, download it, and save.',
      channel: 'orla',
    },
  ],
};
