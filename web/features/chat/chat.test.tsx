/*
 * Tests the chat helpers on the page that `setUpPage` provides. Hooks render on their own, inside
 * a provider where they need one, while the page's service supplies ids, flags and published
 * messages. Stored preferences and crash records show effects that a hook's result doesn't.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { use } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { stagemateSession } from '#app/pubsub/topics';
import { pageStorage, startExperiments } from '#web/platform';
import { PageProviders, setUpPage } from '../../platform/testing';
import {
  ChatInputValueContext,
  ChatInputValueProvider,
  CreatorChatOptInModal,
  extensionPath,
  manageExtensionsPath,
  useFirstRunPrompt,
  useGifPickerSecondTier,
  useStagemateSession,
  whisperThreadID,
} from '.';

const { service, idOf, records } = setUpPage();
// The tests share one `localStorage`, so leftovers would reach the next test.
afterEach(() => localStorage.clear());

it('appendToChatInput needs a text field, and focuses the most urgent one', () => {
  const input = renderHook(() => use(ChatInputValueContext), { wrapper: ChatInputValueProvider }).result
    .current;
  const [chat, prompt] = [{ focus: vi.fn(), blur: vi.fn() }, { focus: vi.fn() }];
  let text = 'hi';
  input.setChatInputRef(chat);
  // No text field is registered yet, so this text must be dropped; the final text shows that it
  // isn't kept for later.
  input.appendToChatInput('lost', true);
  input.setAutocompleteInputRef({
    getValue: () => text,
    setValue(value) {
      text = value;
    },
  });
  input.setSharedChatModPromptRef(prompt);
  input.appendToChatInput('Wavvo', true);
  // The first append adds a space, giving `hi Wavvo`. This one adds neither a space nor a second
  // focus.
  input.appendToChatInput('!', false, false);
  expect(text).toBe('hi Wavvo!');
  expect(prompt.focus).toHaveBeenCalledOnce();
  expect(chat.focus).not.toHaveBeenCalled();
});

it('whisperThreadID compares the ids as numbers', () => {
  // Compared as text, `100` would sort before `99` and give `100_99`.
  expect([whisperThreadID('100', '99'), whisperThreadID('99', '100')]).toEqual(['99_100', '99_100']);
});

it('extensionPath and manageExtensionsPath keep ids and logins within their segment', () => {
  expect(extensionPath('abc', '1.2.3')).toBe('/ext/abc-1.2.3');
  expect(extensionPath('../a?b')).toBe('/ext/..%2Fa%3Fb');
  // Unencoded, the leading slash would make the path start with `//`, which a browser reads as a
  // host.
  expect(manageExtensionsPath('/evil.example')).toBe('/%2Fevil.example/dashboard/extensions/manage');
});

it('useStagemateSession follows calls, and reports a broken message', async () => {
  const topic = stagemateSession(idOf('orla'));
  const { result } = renderHook(() => useStagemateSession('orla', idOf('orla'), true), {
    wrapper: PageProviders,
  });
  // A message published before the listener exists would be missed.
  await waitFor(() =>
    expect([result.current.loading, service().context.listenersSince(topic).length]).toEqual([false, 1]),
  );

  service().context.publish(topic, { type: 'call-started', data: { session_id: 'call' } });
  // Lacks `session_id`, so it must be recorded as a crash and leave the session `call` in place.
  service().context.publish(topic, { type: 'call-started', data: {} });
  await waitFor(() => expect(records('crash')).toHaveLength(1));
  await waitFor(() => expect(result.current.sessionID).toBe('call'));
  service().context.publish(topic, { type: 'call-ended' });
  await waitFor(() => expect(result.current.sessionID).toBeNull());
});

it('useFirstRunPrompt shows a prompt until it is seen, and never one that has retired', () => {
  // `junk` isn't a list of records, so the hook must start from an empty one. `other` must survive
  // its writes.
  pageStorage.set('pagePreferences', { firstRunPrompts: 'junk', other: 1 });
  const mount = (id: string, endsAt?: number) => renderHook(() => useFirstRunPrompt({ id, endsAt })).result;
  const prompt = mount('call');
  expect(prompt.current.seen).toBe(false);
  act(() => prompt.current.markAsSeen());
  // The second `call` reads the stored record. `old` ended 1 ms after the epoch, so it counts as
  // seen without one.
  expect([prompt, mount('call'), mount('old', 1), mount('new')].map(({ current }) => current.seen)).toEqual([
    true,
    true,
    true,
    false,
  ]);
  const other = mount('new');
  act(() => other.current.markAsSeen());
  // Marking `new` must add to the records; replacing them would bring `call` back.
  expect(mount('call').current.seen).toBe(true);
  expect(pageStorage.get('pagePreferences', {})).toMatchObject({ other: 1 });
});

const components = {
  keyboard: true,
  upsell: false,
  subModal: true,
  hidePreference: false,
  errorMessages: false,
};

// In the third row `enabled` outweighs the components. The last row lacks four components, so the
// whole flag is refused, including its `keyboard: true`.
it.each([
  [{ enabled: true, components }, true, ['isEnabled', 'showKeyboard', 'showSubModal']],
  [{ enabled: true, components }, false, []],
  [{ enabled: false, components }, true, []],
  [{ enabled: true, components: { keyboard: true } }, true, []],
])('useGifPickerSecondTier with the flag %j, active %s, shows %j', async (flag, active, shown) => {
  service().control('set-flags', { second_tier_jiffy_pop: flag });
  // The hook reads the flag as it renders, so the configuration must be loaded first.
  startExperiments(await (await fetch(`${service().origin}/eppo/api/flag-config/v1/config`)).json());
  const { result } = renderHook(() => useGifPickerSecondTier(active));
  expect(Object.entries(result.current).flatMap(([name, isOn]) => (isOn ? name : []))).toEqual(shown);
});

it('CreatorChatOptInModal closes through a button that has no handler', () => {
  const [onClose, onConfirm] = [vi.fn(), vi.fn()];
  render(
    <CreatorChatOptInModal
      title="Title"
      imageURL="data:,"
      primaryButtonLabel="Yes"
      thirdButtonLabel="Never"
      {...{ onClose, onConfirm }}
    />,
  );
  expect(screen.getAllByRole('button')).toHaveLength(3);
  // `Never` has no handler here and falls back to `onClose`, hence two calls.
  for (const name of ['Never', 'Close prompt']) fireEvent.click(screen.getByRole('button', { name }));
  expect(onClose).toHaveBeenCalledTimes(2);
  expect(onConfirm).not.toHaveBeenCalled();
});
