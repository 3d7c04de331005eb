import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { shoutout } from '#app/pubsub';
import { CHANNEL, createTestPush, OTHER_CHANNEL, renderWithProviders } from '#test/kit';
import { HighlightStackProvider, type HighlightStackStore, useHighlightStack } from '../store';
import { ShoutoutHighlightService } from './service';

it('ShoutoutHighlightService keeps a shout-out until it is known that the channel is live', () => {
  const push = createTestPush();
  let stack: HighlightStackStore | undefined;
  function Stack() {
    stack = useHighlightStack();
    return null;
  }
  const tree = (isLive: boolean) => (
    <HighlightStackProvider>
      <Stack />
      <ShoutoutHighlightService
        channelId={CHANNEL.id}
        channelLogin={CHANNEL.login}
        currentUserID={null}
        isLive={isLive}
        isPortrait
        bar={null}
      />
    </HighlightStackProvider>
  );
  const { rerender } = renderWithProviders(tree(false), { push: push.client });
  const data = { shoutoutID: 's', targetUserID: OTHER_CHANNEL.id, targetLogin: OTHER_CHANNEL.login };
  act(() => push.send(shoutout(CHANNEL.id), { type: 'create', data }));
  const cards = () => stack?.getState().highlights.map(({ id }) => id);
  expect(cards()).toEqual([]);
  rerender(tree(true));
  expect(cards()).toEqual(['shoutout-s']);
});
