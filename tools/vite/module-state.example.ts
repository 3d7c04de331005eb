import { create } from 'zustand';

export function createCounter(calls: string[] = []) {
  let count = 0;
  return () => {
    count++;
    return count + calls.push('call');
  };
}

let isStarted = false;
const calls = new Map([['first', { times: 0 }]]);
const seen = new Set<string>();
const waiting: string[] = [];
const gesture: { isActive: boolean; source?: string } = { isActive: false };
export const useSheet = create(() => ({ isOpen: false }));
const count = createCounter();

const members = new Set(['first']);

export const join = (name: string) => members.add(name);

/** Returns every kind of state that a module can have, and changes it. */
export function takeState() {
  const first = calls.get('first');
  const state = JSON.stringify({
    isStarted,
    calls: [...calls],
    seen: [...seen],
    waiting,
    gesture,
    sheet: useSheet.getState(),
    count: count(),
  });
  isStarted = true;
  if (first) first.times++;
  calls.set('second', { times: 1 });
  seen.add('a');
  waiting.push('a');
  Object.assign(gesture, { isActive: true, source: 'thumb' });
  useSheet.setState({ isOpen: true });
  return JSON.parse(state);
}
