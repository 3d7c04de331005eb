import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { SafeAreaFrameContext } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { TestProviders } from '#test/kit';
import { TheatreRoomProvider, useIsCalloutShown, useRoomFor, useTakenRoom } from './room';
import type { TakenRoom } from './room-plan';

it('useTakenRoom gives the room back when its part is hidden or unmounts', () => {
  const isShown = renderHook(useIsCalloutShown).result;
  const callout = renderHook((height: number) => useTakenRoom('callout', height), { initialProps: 96 });
  expect(isShown.current).toBe(true);
  callout.rerender(0);
  expect(isShown.current).toBe(false);
  callout.rerender(96);
  callout.unmount();
  expect(isShown.current).toBe(false);
});

function Strip({ part, height }: { part: keyof TakenRoom; height: number }) {
  useTakenRoom(part, height);
  return null;
}

const SMALL = { width: 320, height: 568 };
const USUAL = { width: 390, height: 844 };
const WIDE = { width: 844, height: 390 };

it.each<[string, typeof SMALL, number, Partial<TakenRoom>, number, boolean]>([
  ['a small phone with its keyboard', SMALL, 280, { player: 180 }, 108, false],
  ['a small phone with a tray', SMALL, 0, { player: 180, tray: 280 }, 108, false],
  ['a phone with its keyboard', USUAL, 280, { player: 219 }, 345, true],
  ['a phone with a tray', USUAL, 0, { player: 219, tray: 280 }, 345, true],
  ['a phone on which the two change places', USUAL, 280, { player: 219, tray: 280 }, 345, true],
  ['a phone with a tray above its keyboard', USUAL, 280, { player: 219, raisedTray: 280 }, 65, false],
  ['a phone with a raid and an ad', USUAL, 280, { player: 219, ads: 50, lines: 44 }, 251, true],
  ['a column with an ad under the video beside it', WIDE, 180, { ads: 50, header: 40 }, 170, true],
])('useRoomFor, to the text field: %s', (_situation, window, keyboard, taken, room, hasQuote) => {
  Object.defineProperties(document.documentElement, {
    clientWidth: { configurable: true, value: window.width },
    clientHeight: { configurable: true, value: window.height },
  });
  dispatchEvent(new Event('resize'));
  const frame = { x: 0, y: 0, width: window.width, height: window.height - keyboard };
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders>
      <SafeAreaFrameContext value={frame}>
        <TheatreRoomProvider>
          {Object.entries(taken).map(([part, height]) => (
            <Strip key={part} part={part as keyof TakenRoom} height={height} />
          ))}
          {children}
        </TheatreRoomProvider>
      </SafeAreaFrameContext>
    </TestProviders>
  );
  const { result } = renderHook(() => [useRoomFor('text'), useRoomFor('hasQuote')], { wrapper });
  expect(result.current).toEqual([room, hasQuote]);
});
