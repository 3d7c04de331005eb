/*
 * Checks how a declared host module is bound, with an invented lamp as the module, and how a host
 * view passes commands on. The tests share one declaration and vary the fake host: whole, partial,
 * absent, refused or broken. Reported failures are remembered by method name across tests, so a
 * lamp method that fails in an earlier test would be missing from the failure test's list.
 */
import { act, render } from '@testing-library/react';
import { createRef, useImperativeHandle } from 'react';
import { expect, it, vi } from 'vitest';
import { installFakeHost } from '#test/kit';
import { bindHostModule, defineHostView, hostEvent, registerHostView, setHostFailureListener } from '.';

const LAMP_CHANGED = hostEvent<{ on: boolean }>('LampChanged', 'VexoraLamp');

const declaration = {
  name: 'VexoraLamp',
  methods: { isOn: 'boolean', toggle: 'string', warmUp: 'promise' } as const,
  subscription: { method: 'follow', event: LAMP_CHANGED, key: 'on' } as const,
  substitute: {
    isOn: () => false,
    toggle: () => 'substitute',
    warmUp: async () => 'substitute',
    follow: (_listener: (on: unknown) => void) => ({ remove() {} }),
  },
};

it('bindHostModule serves each method from the host, else from the substitute', () => {
  const module = {
    on: true,
    // Reads `this`, so the test fails if the binding calls the method detached from its module.
    isOn() {
      return this.on;
    },
  };
  installFakeHost({ VexoraLamp: module });
  const lamp = bindHostModule(declaration);
  // The module lacks `toggle`, so only that answer is the substitute's, and `isStub` stays false.
  expect([lamp.isStub, lamp.isOn(), lamp.toggle()]).toEqual([false, true, 'substitute']);
});

it('bindHostModule follows the field of a host event until removed', () => {
  const host = installFakeHost({ VexoraLamp: {} });
  const lamp = bindHostModule(declaration);
  const seen: unknown[] = [];
  const subscription = lamp.follow((on) => seen.push(on));
  host.emit(LAMP_CHANGED, { on: true });
  // An event without a payload still reaches the listener, with undefined for the field.
  host.emit(LAMP_CHANGED, null);
  subscription.remove();
  host.emit(LAMP_CHANGED, { on: false });
  expect(seen).toEqual([true, undefined]);
});

it('bindHostModule is a stub without the host, and when the module is refused', () => {
  const refused = { ...declaration, adapter: () => null };
  expect(bindHostModule(refused).isStub).toBe(true);
  installFakeHost({ VexoraLamp: { isOn: () => true } });
  const lamp = bindHostModule(refused);
  // The host's `isOn` would return true, so false shows that the substitute answers.
  expect([lamp.isStub, lamp.isOn()]).toEqual([true, false]);
});

it('bindHostModule reports a broken method once, and answers in its place', async () => {
  const broken = new Error('wrong number of arguments');
  const fail = () => {
    throw broken;
  };
  installFakeHost({
    VexoraLamp: { isOn: fail, toggle: async () => 'a promise', warmUp: fail, follow: () => ({}) },
  });
  const lamp = bindHostModule(declaration);
  const failed = vi.fn();
  // Two failing calls, but one entry in the list below. It waits until the listener is set, then
  // is delivered at once.
  expect([lamp.isOn(), lamp.isOn()]).toEqual([false, false]);
  // The first failures come before there is anybody to tell.
  setHostFailureListener(failed);
  expect(lamp.toggle()).toBe('substitute');
  // The host threw synchronously, yet the caller gets a rejection with the same error, not the
  // substitute's answer.
  await expect(lamp.warmUp()).rejects.toBe(broken);
  // The host's `follow` returned an object without `remove`, so this line would throw if that
  // object were passed on.
  lamp.follow(() => {}).remove();
  expect(failed.mock.calls).toEqual([
    ['VexoraLamp.isOn', broken],
    ['VexoraLamp.toggle', new TypeError('It returned object, not string')],
    ['VexoraLamp.warmUp', broken],
    ['VexoraLamp.follow', new TypeError('It returned object, not subscription')],
  ]);
});

it('defineHostView hands commands of a view to its implementation', () => {
  const Screen = defineHostView<{ url: string }, { play(from: number): void }>('VexoraScreen', ['play']);
  const dispatch = vi.fn();
  const ref = createRef<{ play(from: number): void }>();
  // The implementation exposes only `dispatch`. The `play` on the outer ref comes from the command
  // names given to `defineHostView`, and its arguments arrive as an array.
  registerHostView('VexoraScreen', ({ ref }) => {
    useImperativeHandle(ref, () => ({ dispatch }), []);
    return null;
  });
  render(<Screen ref={ref} url="about:blank" />);
  act(() => ref.current?.play(5));
  expect(dispatch).toHaveBeenCalledWith('play', [5]);
});
