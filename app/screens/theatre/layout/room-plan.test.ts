import { expect, it } from 'vitest';
import { leastChatHeight, planRoom, type TakenRoom } from './room-plan';

const FREE: TakenRoom = {
  player: 0,
  ads: 0,
  metadata: 0,
  chat: 0,
  banner: 0,
  composer: 0,
  callout: 0,
  giftThanks: 0,
  details: 0,
  promoBanner: 0,
  upsell: 0,
};

it.each<[string, number, number, Partial<TakenRoom>, string]>([
  ['a usual phone', 844, 1, { player: 219, metadata: 112 }, 'metadata card roomy'],
  ['… and a callout', 844, 1, { player: 219, metadata: 112, callout: 96 }, 'metadata card roomy'],
  ['… and large text', 844, 1.6, { player: 219, metadata: 180, callout: 168 }, 'metadata none'],
  ['a small phone', 568, 1, { player: 180, metadata: 140 }, 'metadata card'],
  ['… and a display ad', 568, 1, { player: 180, metadata: 140, ads: 50 }, 'metadata line'],
  ['… and a callout', 568, 1, { player: 180, metadata: 140, callout: 96 }, 'metadata none'],
  ['… and a raid', 568, 1, { player: 180, metadata: 140, callout: 96, details: 72 }, 'card'],
  ['… and large text', 568, 1.6, { player: 180, metadata: 164, callout: 138 }, 'line'],
  ['… and an expanded highlight', 568, 1, { player: 180, metadata: 140, details: 200 }, 'card no-callout'],
  [
    'a usual phone with an expanded highlight and a callout',
    844,
    1,
    { player: 219, metadata: 112, details: 200, callout: 96 },
    'metadata card roomy',
  ],
  [
    'a usual phone with an expanded highlight under an ad and two offers',
    844,
    1,
    { player: 219, metadata: 112, details: 200, ads: 50, promoBanner: 48, upsell: 50 },
    'card roomy',
  ],
  [
    'a small phone, slow mode and a gift',
    568,
    1,
    { player: 180, metadata: 140, banner: 36, giftThanks: 100 },
    'card',
  ],
  ['a column in landscape', Number.POSITIVE_INFINITY, 1, {}, 'metadata card roomy'],
])('planRoom: %s', (_situation, height, textScale, taken, shown) => {
  const chat = leastChatHeight(height, textScale);
  const plan = planRoom(height, { ...FREE, composer: 59, chat, ...taken }, textScale);
  const parts = [
    plan.hasMetadata && 'metadata',
    plan.highlight,
    plan.isRoomy && 'roomy',
    !plan.hasCallout && 'no-callout',
  ];
  expect(parts.filter(Boolean)).toEqual(shown.split(' '));
});
