import { expect, it } from 'vitest';
import { leastChatHeight, NOTHING_TAKEN, planRoom, type TakenRoom } from './room-plan';

const BUSY = { player: 219, metadata: 112, ads: 50, offer: 48 };

it.each<[string, number, number, Partial<TakenRoom>, string]>([
  ['a usual phone', 844, 1, { player: 219, metadata: 112 }, 'metadata card extras'],
  ['… and a callout', 844, 1, { player: 219, metadata: 112, callout: 96 }, 'metadata card extras'],
  ['… and large text', 844, 1.6, { player: 219, metadata: 180, callout: 168 }, 'metadata line'],
  ['… and a callout with buttons', 763, 1.35, { player: 219, metadata: 145, callout: 267 }, 'card'],
  [
    '… and a raid, an ad and its offer',
    844,
    1,
    { ...BUSY, runsOut: 72, callout: 96 },
    'metadata card extras',
  ],
  ['… and a small open card', 844, 1, { player: 219, metadata: 112, opened: 260 }, 'metadata card'],
  ['… and a tall one', 844, 1, { player: 219, metadata: 112, opened: 340 }, 'card'],
  ['… and a callout', 844, 1, { player: 219, metadata: 112, opened: 260, callout: 96 }, 'card'],
  ['a small phone', 568, 1, { player: 180, metadata: 140 }, 'metadata card'],
  ['… and a display ad', 568, 1, { player: 180, metadata: 140, ads: 50 }, 'metadata line'],
  ['… and a callout', 568, 1, { player: 180, metadata: 140, callout: 96 }, 'metadata none'],
  [
    '… that waits for a poll',
    568,
    1,
    { player: 180, metadata: 140, runsOut: 36 },
    'metadata card no-callout',
  ],
  [
    '… that waits for a raid',
    568,
    1,
    { player: 180, metadata: 140, runsOut: 72 },
    'metadata card no-callout',
  ],
  [
    'a smaller phone, a poll and a tall callout',
    640,
    1,
    { player: 203, metadata: 130, dueCallout: 112, runsOut: 36 },
    'metadata card no-callout',
  ],
  [
    'a smaller phone, open details and a poll',
    640,
    1,
    { player: 203, metadata: 130, details: 205, runsOut: 36 },
    'metadata line no-callout',
  ],
  [
    '… and a raid beside the poll',
    640,
    1,
    { player: 203, metadata: 130, details: 205, runsOut: 64, lines: 36 },
    'metadata line no-details no-callout',
  ],
  ['a card that is taller than usual', 640, 1, { player: 203, metadata: 130, card: 150 }, 'metadata line'],
  ['… and large text', 568, 1.6, { player: 180, metadata: 164, callout: 138 }, 'line'],
  ['… that waits for an open card', 568, 1, { player: 180, metadata: 140, opened: 200 }, 'card no-callout'],
  [
    'a small phone, slow mode and a gift',
    568,
    1,
    { player: 180, metadata: 140, banner: 36, giftThanks: 100 },
    'card',
  ],
  ['a column in landscape', Number.POSITIVE_INFINITY, 1, {}, 'metadata card extras'],
])('planRoom: %s', (_situation, height, textScale, taken, shown) => {
  const chat = leastChatHeight(height, textScale);
  const plan = planRoom(height, { ...NOTHING_TAKEN, composer: 59, chat, ...taken }, textScale);
  const parts = [
    plan.hasMetadata && 'metadata',
    plan.highlight,
    plan.hasExtras && 'extras',
    !plan.hasDetails && 'no-details',
    !plan.hasCallout && 'no-callout',
  ];
  expect(parts.filter(Boolean)).toEqual(shown.split(' '));
});

it('planRoom leaves a raid its line in a split window, from the height of the video', () => {
  const window = { ...NOTHING_TAKEN, composer: 59, chat: 81, ads: 48, runsOut: 64 };
  expect(planRoom(430, { ...window, player: 219 }, 1)).toMatchObject({ highlight: 'line', video: 198 });
  expect(planRoom(430, { ...window, player: 198 }, 1)).toMatchObject({ highlight: 'line', video: 198 });
});

it('planRoom keeps a video in view beside a tray that the viewer searches in', () => {
  const searching = { ...NOTHING_TAKEN, frame: 34, player: 180, raisedTray: 227 };
  expect(planRoom(288, searching, 1).video).toBeGreaterThan(100);
});

it.each([
  ['what is left', 1, 34],
  ['nothing, if its title doesn’t fit', 1.6, 0],
])('planRoom gives the tray above the text field %s', (_what, textScale, height) => {
  const column = { ...NOTHING_TAKEN, frame: 78, messageTray: 130 };
  expect(planRoom(140, column, textScale, true).messageTray).toBe(height);
});

it.each([
  ['an open keyboard', 500, {}, true],
  ['… and the tray of a reward on a lower phone', 400, { messageTray: 84 }, false],
  ['an open keyboard on the smallest phone', 288, {}, false],
  ['a long draft on a usual phone', 346, { composer: 154, questions: 36 }, true],
  ['… and a second question', 346, { composer: 154, questions: 72 }, false],
  ['a long answer on a usual phone', 346, { composer: 190, questions: 36 }, false],
])('planRoom, to the events above chat beside %s', (_what, height, taken, hasEvents) => {
  const typing = { ...NOTHING_TAKEN, topRow: 56, player: 96, frame: 34, ...taken };
  expect(planRoom(height, typing, 1).hasEvents).toBe(hasEvents);
});
