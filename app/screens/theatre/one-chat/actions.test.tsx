/*
 * Renders the overlay's buttons with the channel's features, the theatre session and the chat
 * store all mocked, then compares the test ids in order and clicks each button. No row expects
 * `follow`, because the mocked channel has no id.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { OverlayActions } from './actions';

/**
 * Hoisted because `vi.mock` factories run before the module's own statements; the mocked selector
 * hook reads this same object.
 */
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
  [{ zibsEnabled: true, pointsEnabled: false }, {}, ['send', 'zibs', 'upgrade']],
  [{ zibsEnabled: false, pointsEnabled: true }, {}, ['send', 'points', 'upgrade']],
  [{ zibsEnabled: false, pointsEnabled: true }, { hasDetails: true }, ['send', 'points']],
  [{ zibsEnabled: true, pointsEnabled: true }, { limit: 2 }, ['send', 'zibs']],
])(
  'OverlayActions offers only what the channel has, and what fits: %o, %o',
  (features, surroundings, buttons) => {
    // Changes the shared object in place before rendering. Every row sets both flags, so nothing
    // carries over from the row before.
    Object.assign(channel, features);
    const pressed: string[] = [];
    // Each handler records its own name, so a button wired to the wrong action fails the last
    // comparison.
    const press = (name: string) => () => void pressed.push(name);
    renderWithProviders(
      <OverlayActions
        hasDetails={false}
        {...surroundings}
        isExpanded={false}
        backgroundColor="black"
        onSendChat={press('send')}
        onEnterZibs={press('zibs')}
        onEnterPoints={press('points')}
        onUpgrade={press('upgrade')}
      />,
    );
    const shown = screen.getAllByRole('button');
    expect(shown.map(({ dataset }) => dataset.testid)).toEqual(buttons.map((name) => `one-chat-${name}`));
    for (const button of shown) fireEvent.click(button);
    expect(pressed).toEqual(buttons);
  },
);
