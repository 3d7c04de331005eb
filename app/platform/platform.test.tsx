import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import {
  createListeners,
  getDevFlagOverride,
  type PlatformFlags,
  PlatformProvider,
  type PlatformServices,
  setDevFlagOverrides,
  useFlagBoolean,
  useGatedFlagString,
  useIsViewerSettled,
  useMaybeFlagBoolean,
  useMaybeFlagJSON,
} from '.';

function flagsOf(values: Record<string, unknown>): PlatformFlags {
  const read = (name: string, defaultValue: unknown) =>
    getDevFlagOverride(name) ?? values[name] ?? defaultValue;
  return {
    getBoolean: vi.fn(read),
    getString: vi.fn(read),
    getNumeric: vi.fn(read),
    getInteger: vi.fn(read),
    getJSON: vi.fn((name, defaultValue) => structuredClone(read(name, defaultValue))),
  } as unknown as PlatformFlags;
}

const services = (flags: PlatformFlags) => ({ flags, session: {} }) as unknown as PlatformServices;

it('useFlagBoolean re-renders only when the flag’s value changes', () => {
  const onRender = vi.fn();
  function Reader() {
    const on = useFlagBoolean('a', false);
    onRender(on);
    return <Text>{String(on)}</Text>;
  }
  render(
    <PlatformProvider services={services(flagsOf({}))}>
      <Reader />
    </PlatformProvider>,
  );
  act(() => setDevFlagOverrides({ b: true }));
  expect(onRender).toHaveBeenCalledTimes(1);
  act(() => setDevFlagOverrides({ a: true }));
  expect(screen.getByText('true')).toBeTruthy();
});

it('useGatedFlagString and useMaybeFlagBoolean record no exposure for a gated or overridden flag', () => {
  const flags = flagsOf({ arm: 'treatment', on: true });
  const seen: unknown[] = [];
  function Reader({ gate }: { gate: boolean }) {
    seen.push(useGatedFlagString(gate, 'arm', 'control'), useMaybeFlagBoolean('on', true, false));
    return null;
  }
  const view = render(<Reader gate={false} />, {
    wrapper: ({ children }) => <PlatformProvider services={services(flags)}>{children}</PlatformProvider>,
  });
  expect(seen).toEqual(['control', false]);
  expect(flags.getString).not.toHaveBeenCalled();
  expect(flags.getBoolean).not.toHaveBeenCalled();
  view.rerender(<Reader gate />);
  expect(seen.at(-2)).toBe('treatment');
});

it('useMaybeFlagJSON keeps the object of a JSON flag while its text is the same', () => {
  const seen = new Set<object>();
  function Reader() {
    seen.add(useMaybeFlagJSON('shape', {}));
    return null;
  }
  render(
    <PlatformProvider services={services(flagsOf({ shape: { sides: 3 } }))}>
      <Reader />
    </PlatformProvider>,
  );
  act(() => setDevFlagOverrides({ other: true }));
  expect(seen.size).toBe(1);
});

it('getDevFlagOverride returns a null override, and ignores Object.prototype names', () => {
  setDevFlagOverrides({ a: null });
  expect(getDevFlagOverride('a')).toBeNull();
  expect(getDevFlagOverride('constructor')).toBeUndefined();
});

it('createListeners notifies the listeners that were subscribed when notify began', () => {
  const listeners = createListeners();
  const calls: string[] = [];
  const second = { remove() {} };
  listeners.add(() => {
    calls.push('first');
    second.remove();
    listeners.add(() => calls.push('late'));
  });
  second.remove = listeners.add(() => calls.push('second')).remove;
  listeners.notify();
  expect(calls).toEqual(['first', 'second']);
});

it('useIsViewerSettled waits once for a viewer’s name, and anew after the next login', () => {
  vi.useFakeTimers();
  const platformOf = (session: object) => ({ session }) as PlatformServices;
  const Later = () => <Text>{String(useIsViewerSettled())}</Text>;
  const ui = (session: object, key = 'first') => (
    <PlatformProvider services={platformOf(session)}>
      <Later key={key} />
    </PlatformProvider>
  );
  const unnamed = { isLoggedIn: true };
  const view = render(ui(unnamed));
  const shown = (session: object, key?: string) => {
    view.rerender(ui(session, key));
    return view.container.textContent;
  };
  const seen = [shown(unnamed)];
  act(() => void vi.advanceTimersByTime(3000));
  seen.push(shown(unnamed), shown(unnamed, 'opened later'), shown({ isLoggedIn: false }), shown(unnamed));
  seen.push(shown({ isLoggedIn: true, userId: '7' }));
  expect(seen).toEqual(['false', 'true', 'true', 'true', 'false', 'true']);
});
