import { expect, test } from 'vitest';
import type { CalloutEvent } from '#app/callouts';
import { resolveWatchStreakReached } from './watch-streak';

const resolve = (content: object | string, changes: Partial<CalloutEvent<'generic'>> = {}) =>
  resolveWatchStreakReached({
    type: 'generic',
    id: 'callout',
    body: 'Five in a row',
    serverType: 'viewer_milestone_watch_streak_user_confirmation_creator_and_chat',
    renderStyle: 'one-button',
    actions: [
      {
        id: 'share',
        label: 'Share',
        modalId: 'VIEWER_MILESTONES_CONSENT',
        postActionContent: typeof content === 'string' ? content : JSON.stringify(content),
      },
    ],
    ...changes,
  });

const MILESTONE = { milestone_id: 'm', threshold: '5' };

test.each<[object | string, Partial<CalloutEvent<'generic'>>]>([
  ['{', {}],
  [{ threshold: 5 }, {}],
  [{ ...MILESTONE, threshold: '0' }, {}],
  [MILESTONE, { renderStyle: 'default' }],
  [MILESTONE, { serverType: 'announcement' }],
  [MILESTONE, { actions: [] }],
])('resolveWatchStreakReached leaves %j with %j to the queue', (content, changes) => {
  expect(resolve(content, changes)).toBeNull();
});

test.each([
  [' 350 ', 350],
  [350, 350],
  [0, 0],
  [' ', undefined],
  ['3.5', undefined],
  ['-5', undefined],
  [true, undefined],
])('resolveWatchStreakReached reads the bonus %j as %s', (copoBonus, expected) => {
  expect(resolve({ ...MILESTONE, copoBonus })).toMatchObject({ threshold: 5, copoBonus: expected });
});
