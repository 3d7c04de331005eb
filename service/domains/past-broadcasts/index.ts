import type { Domain } from '../../part';
import type { WorldVideo } from '../../world';
import { commentsOf } from './comments';

/** Juniper's newest past broadcast, which is portrait. */
const SHOWCASE_ID = '90201';
const SHOWCASE = `/theatre?videoId=${SHOWCASE_ID}`;

/** Rewinding, and the replayed chat and muted stretches of past broadcasts. */
export const pastBroadcasts: Domain = {
  title: 'Rewind and past broadcasts',
  flags: { 'pemmaro-corvale': true, 'pemmaro-corvale-vod': true },
  seed(world) {
    const video = world.videos.get(SHOWCASE_ID);
    if (!video) return;
    const nodes = [
      { offset: 900, duration: 360 },
      { offset: Math.round(video.lengthSeconds * 0.6), duration: 540 },
    ];
    video.muteInfo = { mutedSegmentConnection: { nodes } };
  },
  resolvers: {
    Video: {
      // A cursor takes precedence over an offset.
      comments: (video: WorldVideo, { contentOffsetSeconds, after }, { world }) =>
        commentsOf(world, video).filter(
          (comment) => after || comment.contentOffsetSeconds >= (contentOffsetSeconds ?? 0),
        ),
      comment: (video: WorldVideo, { id }, { world }) =>
        commentsOf(world, video).find((comment) => comment.id === id),
    },
  },
  thingsToTry: [
    {
      title: 'Rewind a stream',
      channel: 'orla',
      hint: 'Tap the video, drag the bar, then pick a speed in the settings.',
    },
    {
      title: 'A DJ stream has no rewind',
      channel: 'brio',
      hint: 'Tap the video, then the progress bar: a message says why.',
    },
    {
      title: 'A stream without an archive',
      channel: 'fjord_and_co',
      hint: 'Tap the video, then the progress bar: a message says why it can’t rewind.',
    },
    { title: 'A past broadcast with its chat', path: SHOWCASE, hint: 'Scrub, skip, and reload to resume.' },
    { title: 'A link to a replayed comment', path: `${SHOWCASE}&linkedCommentId=${SHOWCASE_ID}-00500` },
  ],
};
