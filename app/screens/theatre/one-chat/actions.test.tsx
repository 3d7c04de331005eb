import { screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { OverlayActions } from './actions';

const channel = vi.hoisted(() => ({ zibsEnabled: false, pointsEnabled: false }));
vi.mock('../chat/input-data', () => ({
  useChatInputData: (select: (data: typeof channel) => unknown) => select(channel),
}));
vi.mock('../chat/restrictions', () => ({ useViewerBanSignals: () => ({ pointsDisabled: false }) }));
vi.mock('../chat/room', () => ({ useTheatreChatCoordinationContext: () => ({}) }));
vi.mock('#app/chat', () => ({ useChatSelector: () => false }));
vi.mock('#app/follow/button', () => ({ useOverlayFollowAction: () => noop }));
vi.mock('#app/theatre-session', () => ({ useChannel: () => ({ viewer: {} }) }));

it.each([
  [{ zibsEnabled: true, pointsEnabled: false }, false, ['send', 'zibs', 'upgrade']],
  [{ zibsEnabled: false, pointsEnabled: true }, false, ['send', 'points', 'upgrade']],
  [{ zibsEnabled: true, pointsEnabled: true }, true, ['send']],
])(
  'OverlayActions offers only what the channel has, and little at rest: %o, %s',
  (features, isAtRest, buttons) => {
    Object.assign(channel, features);
    renderWithProviders(
      <OverlayActions
        isAtRest={isAtRest}
        isExpanded={false}
        backgroundColor="black"
        onSendChat={noop}
        onEnterZibs={noop}
        onEnterPoints={noop}
        onUpgrade={noop}
      />,
    );
    const shown = screen.getAllByRole('button').map(({ dataset }) => dataset.testid);
    expect(shown).toEqual(buttons.map((name) => `one-chat-${name}`));
  },
);
