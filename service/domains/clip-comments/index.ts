/*
 * Puts the clip comments together: seed data, resolvers, flags and two controls. In a lively world
 * a timer also lets the crowd add a comment at intervals. The timer and the comment control both
 * write straight to the store, so the rules for viewers' own comments don't apply to them.
 */
import type { Domain } from '../../part';
import { requireChannel, requireUser, type World, type WorldClip } from '../../world';
import { addComment, commentsOn, requireClip } from './comments';
import { crowdDraft, seedComments } from './fixtures';
import { resolvers } from './resolvers';
import { AUDIENCES, rulesOf } from './rules';

const CROWD_INTERVAL_MS = 5_000;

/**
 * The number follows the count of top-level comments, so successive calls move on to the next
 * author and remark. The showcase clip starts with 64 crowd comments and 5 special ones, so its
 * next number is 70.
 */
const nextCrowdDraft = (world: World, clip: WorldClip) =>
  crowdDraft(world, clip, commentsOn(world, clip).length + 1);

/** The crowd only joins conversations, so that an empty clip stays empty. */
function commentSomewhere(world: World): void {
  const clips = [...world.clips.values()].filter((clip) => commentsOn(world, clip).length > 0);
  // With no clip to choose from, this is undefined and the next line does nothing.
  const clip = clips[Math.floor(Math.random() * clips.length)];
  if (clip?.isCommentsEnabled) addComment(world, nextCrowdDraft(world, clip));
}

const clipPath = (slug: string) => `/?tab=clips&clipSlug=${slug}`;

export const clipComments: Domain = {
  title: 'Clip comments',
  seed: seedComments,
  resolvers,
  flags: { 'pemmaro-clip-comments': true, 'pemmaro-clip-comment-count-nudge': true },
  controls: {
    'clip-comment': {
      about: 'Somebody comments on a clip, named by slug or title. Optional: login, text, times.',
      example: { clip: 'The apple incident' },
      run({ clip: name, login, text, times = 1 }, { world }) {
        const clip = requireClip(world, name);
        // Stops at 1,000 however many are asked for. A value that is no number gives NaN, and the
        // loop doesn't run.
        for (let count = 0; count < Math.min(Number(times), 1_000); count++) {
          // The draft is made anew in each pass, as the last comment changed the count. A given
          // login or text replaces the crowd's.
          addComment(world, {
            ...nextCrowdDraft(world, clip),
            ...(login !== undefined && { author: requireUser(world, login) }),
            ...(text !== undefined && { body: String(text) }),
          });
        }
      },
    },
    'clip-comment-rule': {
      about: `Who may comment on a channel's clips: ${AUDIENCES.join(', ')}. Minutes apply to followers.`,
      example: { channel: 'tamsin', audience: 'followers', minutes: 2 },
      run({ channel, audience: name, minutes = 0 }, { world }) {
        const audience = AUDIENCES.find((known) => known === name);
        if (!audience) throw new Error(`No audience "${name}"`);
        // Replaces the channel's whole rule, so leaving out the minutes sets them back to 0.
        rulesOf(world).set(requireChannel(world, channel), { audience, minutes: Number(minutes) });
      },
    },
  },
  thingsToTry: [
    {
      title: 'Comment on a clip',
      hint: 'Open the comments, scroll, reply. A link, “nitwit” and a second comment within 3 s are refused.',
      path: clipPath('the-apple-incident-90051'),
    },
    {
      title: 'Follow to comment',
      hint: 'Open the comments, tap the input, follow, and wait two minutes.',
      path: clipPath('saturn-finally-91351'),
      before: [['unfollow', { channel: 'lumi' }]],
    },
    {
      title: 'Banned from comments',
      hint: 'quill_club, postcard_pia and switchboard_sam have other restrictions.',
      path: clipPath('wrong-door-right-person-91251'),
      before: [['chat-ban', { channel: 'captain_mundane', login: 'me', reason: 'Spoilers' }]],
    },
  ],
  createPart({ world }) {
    // In a world that isn't lively there is no timer, and clearInterval accepts undefined.
    const timer = world.isLively ? setInterval(() => commentSomewhere(world), CROWD_INTERVAL_MS) : undefined;
    return { close: () => clearInterval(timer) };
  },
};
