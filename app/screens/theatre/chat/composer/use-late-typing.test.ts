import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useLateTyping } from './use-late-typing';

it.each([
  { sent: 'a message', before: 'no', after: '', typed: ['now', 'now?'], kept: ['w', 'w?'] },
  { sent: 'a Korean message', before: '안녕', after: '', typed: ['안녕ㅎ', '안녕하'], kept: ['ㅎ', '하'] },
  { sent: 'a repeated message', before: 'gg', after: '', typed: ['ggg', 'gg'], kept: ['g', 'gg'] },
  { sent: 'a cheer', before: 'Cheer100 nic', after: 'nic', typed: ['Cheer100 nice'], kept: ['nice'] },
])('keeps what was typed before the field lost $sent, and not what was sent', (given) => {
  let draft = given.before;
  const { result, rerender } = renderHook(() => useLateTyping(draft, () => draft));
  const report = (text: string, typedAtMs: number) => {
    draft = result.current(text, typedAtMs);
    rerender();
    return draft;
  };
  const beforeMs = performance.now();
  draft = given.after;
  rerender();
  expect(given.typed.map((text) => report(text, beforeMs))).toEqual(given.kept);
});

it('leaves a word alone that is swiped into the empty field, and begins as the sent one', () => {
  let draft = 'no';
  const { result, rerender } = renderHook(() => useLateTyping(draft, () => draft));
  draft = '';
  rerender();
  expect(result.current('now', performance.now())).toBe('now');
});

it('leaves out a sent emote that the script had put into the field', () => {
  let draft = ':Ka';
  const { result, rerender } = renderHook(() => useLateTyping(draft, () => draft));
  const beforeMs = performance.now();
  for (draft of ['Kappa ', '']) rerender();
  expect(result.current('Kappa w', beforeMs)).toBe('w');
});
