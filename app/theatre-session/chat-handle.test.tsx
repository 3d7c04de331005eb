import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { type ChatHandle, ChatHandleProvider, useChatHandle, useServeChatHandle } from './chat-handle';

it('useChatHandle calls the newest target that serves the call, and nothing once all have unmounted', () => {
  const [first, second, openSettings] = [vi.fn(), vi.fn(), vi.fn()];
  const targets = { first: { insertText: first, openSettings }, second: { insertText: second } };
  const handles = new Set<ChatHandle>();
  function Caller() {
    handles.add(useChatHandle());
    return null;
  }
  function Target({ name }: { name: keyof typeof targets }) {
    useServeChatHandle(targets[name]);
    return null;
  }
  const tree = (...names: (keyof typeof targets)[]) => (
    <ChatHandleProvider>
      <Caller />
      {names.map((name) => (
        <Target key={name} name={name} />
      ))}
    </ChatHandleProvider>
  );
  const { rerender } = render(tree('first', 'second'));
  const [handle] = handles;
  handle?.insertText('a');
  handle?.openSettings();
  rerender(tree('first'));
  handle?.insertText('b');
  rerender(tree());
  handle?.insertText('c');

  expect([second.mock.calls, first.mock.calls]).toEqual([[['a']], [['b']]]);
  expect(openSettings).toHaveBeenCalledOnce();
  expect(handles.size).toBe(1);
});
