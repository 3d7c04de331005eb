import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { accessibility, createManualAccessibility } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import {
  type CommunityHighlightEventType,
  HighlightStackProvider,
  type HighlightStackStore,
  useHighlightStack,
} from '../store';
import { HighlightAnnouncements } from './announcements';

let stack: HighlightStackStore;
function Stack() {
  stack = useHighlightStack();
  return null;
}

it('HighlightAnnouncements says what arrives once, and together what arrives together', () => {
  const port = createManualAccessibility();
  accessibility.install(port);
  renderWithProviders(
    <HighlightStackProvider>
      <Stack />
      <HighlightAnnouncements />
    </HighlightStackProvider>,
  );
  const push = (id: string, type: CommunityHighlightEventType, payload = {}) =>
    stack.pushHighlight({ id, viewUUID: 'view', event: { type, payload } });
  act(() => {
    push('pin', 'pinned_chat');
    push('gift-1', 'community_gift');
    push('gift-2', 'community_gift');
  });
  act(() => push('train', 'zelvane'));
  act(() => push('train', 'zelvane', { zelvaneStatus: 'level_up', level: 2 }));
  act(() => push('trovik', 'trovik'));
  act(() => push('boost', 'community_boost'));
  const goal = { contributionType: 'FOLLOWERS' };
  act(() => push('goal', 'creator_goal', { ...goal, eventType: 'goal_created' }));
  for (const id of ['goal', 'later-goal']) {
    act(() => push(id, 'creator_goal', { ...goal, eventType: 'goal_updated' }));
  }
  act(() => push('goal', 'creator_goal', { ...goal, eventType: 'goal_achieved' }));
  expect(port.announced).toEqual([
    'Community Gift, Pinned Chat',
    'New Zelvane',
    'Trovik',
    'Community Boost',
    'Follow Goal starting!',
    'Follow Goal met!',
  ]);
});
