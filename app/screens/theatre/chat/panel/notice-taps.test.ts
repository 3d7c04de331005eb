// @vitest-environment node
import { expect, it } from 'vitest';
import type { ChatEvent } from '#app/chat';
import { resolveNoticeTap } from './notice-taps';

const goalInfo = {
  contributionType: 'FOLLOWERS',
  currentContributions: 3,
  targetContributions: 9,
  description: '',
};
const { description: _, ...goal } = goalInfo;

it.each<[object, object]>([
  [
    { type: 'raid', raiderLogin: 'mira' },
    { kind: 'raider-profile', login: 'mira' },
  ],
  [{ type: 'raid', raiderLogin: '' }, { kind: 'fall-through' }],
  [
    { type: 'shoutout', targetChannelLogin: 'pax' },
    { kind: 'shouted-channel', login: 'pax' },
  ],
  [
    { type: 'vodeder', caughtMessageId: 'h1' },
    { kind: 'vodeder-queue', caughtMessageId: 'h1' },
  ],
  [
    { type: 'sub', goalInfo },
    { kind: 'creator-goal', goal },
  ],
  [
    { type: 'sub', goalInfo, sourceRoomID: 'this' },
    { kind: 'creator-goal', goal },
  ],
  [{ type: 'sub', goalInfo, sourceRoomID: 'another' }, { kind: 'fall-through' }],
  [{ type: 'sub', goalInfo: { ...goalInfo, contributionType: 'CAKES' } }, { kind: 'fall-through' }],
])('resolveNoticeTap: %j leads to %j', (line, tap) => {
  expect(resolveNoticeTap(line as ChatEvent, 'this')).toEqual(tap);
});
