import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { SafeAreaFrameContext } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { TestProviders } from '#test/kit';
import type { ChatInput } from '../input';
import { useHasPreviewRoom } from './replies';

const SMALL = { width: 320, height: 568 };
const USUAL = { width: 390, height: 844 };

it.each([
  ['a small phone with its keyboard', SMALL, 280, 0, false, false],
  ['a small phone with a tray', SMALL, 0, 280, false, false],
  ['a phone with its keyboard', USUAL, 280, 0, false, true],
  ['a phone with a tray', USUAL, 0, 280, false, true],
  ['a phone on which the two change places', USUAL, 280, 280, false, true],
  ['a phone with a tray above its keyboard', USUAL, 280, 280, true, false],
] as const)('useHasPreviewRoom: %s', (_, size, keyboard, surfaceHeight, isTrayAboveKeyboard, hasRoom) => {
  Object.defineProperties(document.documentElement, {
    clientWidth: { configurable: true, value: size.width },
    clientHeight: { configurable: true, value: size.height },
  });
  dispatchEvent(new Event('resize'));
  const frame = { x: 0, y: 0, width: size.width, height: size.height - keyboard };
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders>
      <SafeAreaFrameContext value={frame}>{children}</SafeAreaFrameContext>
    </TestProviders>
  );
  const input = { surfaceHeight, isTrayAboveKeyboard } as ChatInput;
  const { result } = renderHook(() => useHasPreviewRoom('portrait', input), { wrapper });
  expect(result.current).toBe(hasRoom);
});
