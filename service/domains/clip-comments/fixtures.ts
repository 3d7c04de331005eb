/*
 * Fills a new world with comments and channel rules that show the different states a viewer can
 * meet. The texts and authors come from a hash of the clip's slug plus a number, not from chance,
 * so they repeat from run to run for the same crowd. Crowd comments go in first and the showcase
 * ones on top, because the store puts the latest addition at the front.
 */
import { hashOf, requireChannel, requireUser, type World, type WorldClip } from '../../world';
import { addComment, type Comment, requireClip } from './comments';
import { rulesOf } from './rules';

const MINUTE_MS = 60_000;

const REMARKS = [
  'I have watched this eleven times and it gets better',
  'The silence right after Grinny',
  'I was there live, chat could not cope',
  'How is this even possible Pogglet Pogglet',
  'Sent this to my whole family',
  'Wait for the last second',
  'Came for the title, stayed for the face at the end',
  'Clappo Clappo Clappo',
  'This belongs in a museum 🖼️ CoolBean',
  'Not me holding my breath on the bus',
  'Somebody please make this an emote',
  'Every single time Sobbly',
  'First stream I ever caught, and this happens',
];

const REPLIES = ['Same here', 'Agreed Heartsie', 'You had to be there', 'Twelve times now', 'Exactly this'];

/** A comment by one of the crowd; the same for the same clip and number. */
export function crowdDraft(world: World, clip: WorldClip, number: number, bodies = REMARKS) {
  const crowd = world.chatters();
  // Author and text advance together with the number, so with 13 remarks a text comes back after
  // 13 comments. If there is no crowd, the index is NaN and the broadcaster becomes the author.
  const at = hashOf(clip.slug) + number;
  const author = crowd[at % crowd.length] ?? clip.broadcaster;
  return { clip, author, body: bodies[at % bodies.length] ?? '' };
}

const minutesAgo = (world: World, minutes: number) =>
  new Date(world.now() - minutes * MINUTE_MS).toISOString();

function seedCrowd(world: World, clip: WorldClip, count: number): void {
  // Counts down so that the oldest is added first. With 64 comments, number 64 is 754 minutes old
  // and number 1, which ends up in front, is 61.
  for (let number = count; number > 0; number--) {
    addComment(world, {
      ...crowdDraft(world, clip, number),
      id: `${clip.id}-${number}`,
      createdAt: minutesAgo(world, 50 + number * 11),
      likeCount: hashOf(`${clip.slug}${number}`) % 9,
    });
  }
}

/** One comment of every kind, above several pages of plain ones. */
function seedShowcase(world: World, clip: WorldClip): void {
  const me = requireUser(world, 'me');
  const add = (id: string, login: string, minutes: number, body: string, more: Partial<Comment> = {}) =>
    addComment(world, {
      id: `${clip.id}-${id}`,
      clip,
      author: requireUser(world, login),
      body,
      createdAt: minutesAgo(world, minutes),
      ...more,
    });
  // These run from 52 to 5 minutes ago, all newer than the crowd's newest at 61, so the list stays
  // in order of time.
  add('downvoted', 'ben', 52, 'Staged, obviously', { downvotedBy: me });
  add('collapsed', 'noor', 50, 'My cat drives better than this', { isCollapsedByCommunity: true });
  add('edited', 'mira', 45, 'It was a pear. Edit: it was an apple', { editedAt: minutesAgo(world, 40) });
  const parentComment = add('thread', 'ada', 35, 'Who put the apple there? Thinkums', { likeCount: 48 });
  // The replies are 34 down to 9 minutes old, added oldest first as the thread expects.
  for (let number = 1; number <= 26; number++) {
    addComment(world, {
      ...crowdDraft(world, clip, number, REPLIES),
      id: `${parentComment.id}-${number}`,
      createdAt: minutesAgo(world, 35 - number),
      parentComment,
    });
  }
  const hearted = add('hearted', 'mira', 8, 'Three laps in the lead 🍎 and then OhNoes', {
    likeCount: 1_280,
    likedBy: me,
    isHeartedByCreator: true,
  });
  add('answer', 'orla', 5, 'We do not speak of it orlaApple', { parentComment: hearted });
}

export function seedComments(world: World): void {
  const showcase = requireClip(world, 'The apple incident');
  const empty = requireClip(world, 'Overtake on the last bend');
  const off = requireClip(world, 'Orla forgets which way is left');
  // This clip has its comments switched off, while the empty one accepts them but has none yet.
  off.isCommentsEnabled = false;
  for (const clip of world.clips.values()) {
    if (clip !== empty && clip !== off)
      seedCrowd(world, clip, clip === showcase ? 64 : 1 + (hashOf(clip.slug) % 6));
  }
  // Must follow the crowd, or the plain comments would land above these.
  seedShowcase(world, showcase);

  // Map.set returns the map, hence the chain. Without minutes, as for tamsin, following at all is
  // enough; lumi asks for two minutes.
  rulesOf(world)
    .set(requireChannel(world, 'tamsin'), { audience: 'followers' })
    .set(requireChannel(world, 'lumi'), { audience: 'followers', minutes: 2 })
    .set(requireChannel(world, 'quill_club'), { audience: 'subscribers' })
    .set(requireChannel(world, 'postcard_pia'), { audience: 'email' })
    .set(requireChannel(world, 'switchboard_sam'), { audience: 'phone' });
}
