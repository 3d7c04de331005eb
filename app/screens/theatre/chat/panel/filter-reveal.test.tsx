import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ChatEvent } from '#app/chat';
import { ChatLine, ChatLineHostContext, EMPTY_BADGE_REGISTRY } from '#app/chat-lines';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { useLineSheets } from './line-sheets';

const line = {
  type: 'chat',
  id: 'm1',
  user: 'mira',
  displayName: 'Mira',
  userId: '7',
  color: '',
  badges: new Map(),
  body: 'Grinny how rude',
  emotes: [{ id: '25', start: 0, end: 5 }],
  contentFlags: new Set(['P']),
  contentFlagRanges: [{ start: 11, end: 14, categories: new Set(['P']) }],
} as unknown as ChatEvent;
const host = {
  channelId: '1',
  channelLogin: 'orla',
  isCurrentUserModerator: false,
  chatFilters: { P: true },
};
const onPressEmote = vi.fn();

function Chat() {
  const { askToReveal } = useLineSheets(noop);
  return (
    <ChatLineHostContext value={{ ...host, askToReveal }}>
      <ChatLine line={line} badgeRegistry={EMPTY_BADGE_REGISTRY} onPressEmote={onPressEmote} />
    </ChatLineHostContext>
  );
}

it('useLineSheets: a tap on a filtered message asks whether to show it, a tap on its emote doesn’t', async () => {
  renderWithProviders(<Chat />);
  fireEvent.click(screen.getByRole('button', { name: 'Grinny' }));
  expect(onPressEmote).toHaveBeenCalledTimes(1);
  expect(screen.queryByTestId('chat-filter-reveal')).toBeNull();
  fireEvent.click(screen.getByText('****'));
  await screen.findByText('Your chat filters hide it because of swear words.');
  fireEvent.click(screen.getByTestId('chat-filter-reveal-confirm'));
  screen.getByText(/how rude/);
  expect(screen.queryByText('****')).toBeNull();
});
