import { act, render } from '@testing-library/react';
import { useEffect } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { AfterChat, AfterChatProvider, useAfterChat, useReportChat } from './after-chat';

const takeTurn = () => act(() => void vi.advanceTimersToNextTimer());
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

beforeEach(() => void vi.useFakeTimers());

const Part = ({ name }: { name: string }) => `, ${name}`;

function Chat({ isShown }: { isShown: boolean }) {
  const report = useReportChat();
  useEffect(() => {
    if (isShown) report();
  }, [isShown, report]);
  return 'chat';
}

/** A theatre in which the parts `a` and `b` follow chat. */
const theatre = (isChatShown: boolean, more = '') => (
  <AfterChatProvider>
    {[...`ab${more}`].map((part) => (
      <AfterChat key={part}>
        <Part name={part} />
      </AfterChat>
    ))}
    <Chat isShown={isChatShown} />
  </AfterChatProvider>
);

it('AfterChat mounts once chat shows, in a task of its own', async () => {
  const { container, rerender } = render(theatre(false));
  await wait(100);
  expect(container.textContent).toBe('chat');
  rerender(theatre(true));
  expect(container.textContent).toBe('chat');
  takeTurn();
  expect(container.textContent).toBe(', achat');
  takeTurn();
  expect(container.textContent).toBe(', a, bchat');
  // Nothing is left to wait for, as when the phone turns.
  rerender(theatre(true, 'c'));
  expect(container.textContent).toBe(', a, b, cchat');
});

it('useAfterChat gives the last turn to who needs the others mounted', () => {
  const Due = ({ place }: { place: 'first' | 'middle' | 'last' }) => useAfterChat(place) && `${place} `;
  const { container } = render(
    <AfterChatProvider>
      <Due place="last" />
      <Due place="middle" />
      <Due place="first" />
      <Chat isShown />
    </AfterChatProvider>,
  );
  const seen = [1, 2, 3].map(() => {
    takeTurn();
    return container.textContent;
  });
  expect(seen).toEqual(['first chat', 'middle first chat', 'last middle first chat']);
});

it('AfterChat doesn’t wait long for a chat that stays closed, and not at all outside a theatre', async () => {
  const { container } = render(theatre(false));
  await wait(1500);
  // The phone was too busy to render in between: still only one.
  expect(container.textContent).toBe(', achat');
  takeTurn();
  expect(container.textContent).toBe(', a, bchat');
  const alone = render(
    <AfterChat>
      <Part name="c" />
    </AfterChat>,
  );
  expect(alone.container.textContent).toBe(', c');
});
