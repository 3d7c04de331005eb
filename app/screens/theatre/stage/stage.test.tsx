import { act, render, screen } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { PictureInPictureProvider, TheatreStoreProvider } from '#app/theatre-session';
import { installFakeHost, TestProviders } from '#test/kit';
import type { StageSlots } from '../contracts';
import { TheatreTransportProvider } from '../player-overlay';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre, type TheatreChanges } from '../state/testing/sample-theatre';
import { PlayerSpine, useClassicStagePresentation } from '.';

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

const SLOTS: StageSlots = { metadata: <Text>title</Text>, chat: <Chat /> };

function Stage() {
  const presentation = useClassicStagePresentation(SLOTS);
  presentations.push(presentation);
  return <PlayerSpine presentation={presentation} player={player} testIDPrefix="theatre" />;
}

const SAMPLE = sampleTheatre();
const stage = (layout?: TheatreChanges['layout']) => (
  <TestProviders>
    <TheatreStoreProvider>
      <PictureInPictureProvider>
        <LiveTheatreContexts theatre={sampleTheatre(layout && { layout }, SAMPLE)}>
          <TheatreTransportProvider>
            <Stage />
          </TheatreTransportProvider>
        </LiveTheatreContexts>
      </PictureInPictureProvider>
    </TheatreStoreProvider>
  </TestProviders>
);

it('useClassicStagePresentation keeps player and chat mounted, and returns a stable presentation', () => {
  const host = installFakeHost({ [HOST_NAVIGATION_MODULE]: {} });
  const { rerender } = render(stage());
  rerender(stage());
  expect(presentations.at(-1)).toBe(presentations.at(-2));

  /** Whether the chat, and the metadata under the video, are visible. */
  const look = () => {
    const region = screen.getByTestId('theatre-chat-region');
    return [getComputedStyle(region).display !== 'none', screen.queryByText('title') !== null];
  };
  const seen = (layout: TheatreChanges['layout']) => {
    act(() => rerender(stage(layout)));
    return look();
  };
  const docked = (isDocked: boolean) => {
    act(() => host.emit(HOST_EVENTS.theatreDocked, { docked: isDocked }));
    return look();
  };
  const shown = [
    seen({}),
    seen({ stageMode: 'landscape-column-chat' }),
    seen({ stageMode: 'landscape-column-chat', videoFullScreen: true }),
    seen({ stageMode: 'landscape-one-chat' }),
    seen({ stageMode: 'landscape-no-chat' }),
    seen({}),
    docked(true),
    docked(false),
  ];
  expect(shown).toEqual([
    [true, true],
    [true, false],
    [false, false],
    [false, false],
    [false, false],
    [true, true],
    [false, false],
    [true, true],
  ]);
  expect(mounted.mock.calls.flat().sort()).toEqual(['chat', 'player']);

  // A new key remounts the chat.
  act(() => rerender(stage({ handoff: { ...SAMPLE.layout.handoff, chatKey: 'temp-emote' } })));
  expect(mounted.mock.calls.flat().sort()).toEqual(['chat', 'chat', 'player']);
});
