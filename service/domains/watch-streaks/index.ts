/*
 * Sets up watch streaks for a world, offers a control that runs one streak event by name, and
 * prepares the state before certain messages are played. The seed, the control and the
 * preparations change the same stored streaks that the resolvers read.
 */
import type { Domain } from '../../part';
import { requireChannel, requireUser, type World } from '../../world';
import { broadcastIdOf, STREAK_EVENTS } from './actions';
import { resolvers } from './resolvers';
import { setStreak, streakOf } from './state';

function seed(world: World): void {
  // The same id that Sable's missed broadcast gets below, so her clips belong to the stream that
  // interrupted the streak.
  for (const clip of world.clips.values()) clip.broadcast = { id: broadcastIdOf(clip.broadcaster) };
  // A video that already has a broadcast identifier keeps it.
  for (const video of world.videos.values()) video.broadcastIdentifier ??= { id: `broadcast-${video.id}` };
  const start = (login: string, value: number) =>
    setStreak(world, requireUser(world, 'me'), requireChannel(world, login), value);
  // One short of the milestone at 5, so a single further stream makes it shareable.
  start('orla', 4);
  // Past the last listed milestone, 10, they come in steps of 5, so the next one is 15.
  start('marlow', 12);
  if (world.isLively) start('juniper', 5);
  const sable = start('sable', 5);
  sable.missed = { broadcastId: broadcastIdOf(sable.channel), missedAt: world.now(), isRecovered: false };
}

export const watchStreaks: Domain = {
  title: 'Watch streaks',
  seed,
  resolvers,
  controls: {
    streak: {
      about: `Changes a viewer's watch streak by an event: ${[...STREAK_EVENTS.keys()].join(', ')}.`,
      example: { channel: 'orla', viewer: 'me', event: 'suspend' },
      run({ channel = 'orla', viewer = 'me', event = 'suspend' }, service) {
        // An unknown name throws before the viewer or channel is looked up.
        const act = STREAK_EVENTS.get(String(event));
        if (!act) throw new Error(`There is no event "${event}"`);
        act(service, requireUser(service.world, viewer), requireChannel(service.world, channel));
      },
    },
  },
  beforePlay: {
    'streak-recovered'({ viewer, channel }, { world }) {
      // Changes the streak in place, so it keeps its milestone id. If no broadcast was missed,
      // nothing happens.
      const streak = streakOf(world, viewer, channel);
      if (!streak?.missed) return;
      streak.missed.isRecovered = true;
      streak.value = 5;
    },
    'watch-streak'({ viewer, channel }, { world }) {
      // A count of 5 stands on a milestone and can be shared. Sharing compares ids, so the random
      // one gives way to a fixed one.
      setStreak(world, viewer, channel, 5).milestoneId = 'example-streak';
    },
  },
  flags: { pemmaro_ws_indicators: 'treatment' },
  thingsToTry: [
    {
      title: 'Watch streaks in the feed',
      hint: 'Orla’s card shows a streak. On Clips, find one of Sable’s, then play "streak-recovered" for sable on /service.',
    },
    {
      title: 'Reach a streak milestone',
      hint: 'Share it from the callout, or from the foot of the points tray.',
      channel: 'orla',
      steps: [['streak', { channel: 'orla', event: 'milestone' }]],
    },
    {
      title: 'A streak milestone over a portrait stream',
      hint: 'Share it, or close it: a line that only you see stays in chat.',
      channel: 'juniper',
      path: '/?channel=juniper&hasPortraitRendition=true',
      steps: [['streak', { channel: 'juniper', event: 'milestone' }]],
    },
  ],
};
