import { act, render, screen } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { type CompactPlayer, TheatreStoreProvider } from '#app/theatre-session';
import { TestProviders } from '#test/kit';
import type { ClassicStageInput } from '../contracts';
import { sampleControlsProps } from '../player-overlay/testing/controls-props';
import { PlayerSpine, useClassicStagePresentation } from '.';

const FULL_SIZE: CompactPlayer = {
  isPictureInPicture: false,
  isDocked: false,
  isCompact: false,
  windowSize: null,
};
const DOCKED: CompactPlayer = {
  ...FULL_SIZE,
  isDocked: true,
  isCompact: true,
  windowSize: { width: 200, height: 112 },
};

const mounted = vi.fn();
const Player = () => {
  useEffect(() => mounted('player'), []);
  return <Text>picture</Text>;
};
const Chat = () => {
  const [draft] = useState(() => mounted('chat'));
  return <Text>{`chat ${draft ?? ''}`}</Text>;
};
const player = <Player />;
const presentations: unknown[] = [];

const INPUT: ClassicStageInput = {
  mode: 'portrait',
  compactPlayer: FULL_SIZE,
  playerMode: 'video',
  videoFullScreen: false,
  isColumnChatExpanded: false,
  controlsProps: sampleControlsProps(),
  metadata: <Text>title</Text>,
  chat: <Chat />,
  chatKey: 'column',
  keyboardInset: 0,
};

function Stage({ input }: { input: ClassicStageInput }) {
  const presentation = useClassicStagePresentation(input);
  presentations.push(presentation);
  return <PlayerSpine presentation={presentation} player={player} testIDPrefix="theatre" />;
}

const stage = (changes: Partial<ClassicStageInput> = {}) => (
  <TestProviders>
    <TheatreStoreProvider>
      <Stage input={{ ...INPUT, ...changes }} />
    </TheatreStoreProvider>
  </TestProviders>
);

it('useClassicStagePresentation keeps player and chat mounted, and returns a stable presentation', () => {
  const { rerender } = render(stage());
  rerender(stage());
  expect(presentations.at(-1)).toBe(presentations.at(-2));

  /** Whether the chat, and the metadata under the video, are visible. */
  const seen = (changes: Partial<ClassicStageInput>) => {
    act(() => rerender(stage(changes)));
    const region = screen.getByTestId('theatre-chat-region');
    return [getComputedStyle(region).display !== 'none', screen.queryByText('title') !== null];
  };
  const shown = [
    seen({}),
    seen({ mode: 'landscape-column-chat' }),
    seen({ mode: 'landscape-column-chat', videoFullScreen: true }),
    seen({ mode: 'landscape-one-chat' }),
    seen({ mode: 'landscape-no-chat' }),
    seen({ compactPlayer: DOCKED }),
    seen({}),
  ];
  expect(shown).toEqual([
    [true, true],
    [true, false],
    [false, false],
    [false, false],
    [false, false],
    [false, false],
    [true, true],
  ]);
  expect(mounted.mock.calls.flat().sort()).toEqual(['chat', 'player']);

  // A new key remounts the chat.
  act(() => rerender(stage({ chatKey: 'temp-emote' })));
  expect(mounted.mock.calls.flat().sort()).toEqual(['chat', 'chat', 'player']);
});
