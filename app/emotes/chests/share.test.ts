import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { useShareChestResults } from './share';

const addSnackbar = vi.hoisted(() => vi.fn());
vi.mock('#app/components', async (original) => ({
  ...(await original<object>()),
  beginOutcomeNotice: () => addSnackbar,
}));

const refused = (code: string) => ({ shareChestOpenResults: { error: { code } } });
const GENERAL = "Couldn't share your emotes. Try again.";

it('shareChestResults offers another try where the button has gone', async () => {
  addSnackbar.mockClear();
  const ShareChestOpenResults = vi.fn<() => Record<string, unknown>>(() => ({
    errors: [{ message: 'down' }],
  }));
  const { result } = renderHookWithProviders(useShareChestResults, { graphql: { ShareChestOpenResults } });
  await act(() => result.current.shareChestResults('1', 'token', { offersRetry: true }));
  ShareChestOpenResults.mockClear().mockReturnValue({ shareChestOpenResults: { error: null } });
  await act(async () => addSnackbar.mock.lastCall?.[0].action.onPress());
  expect(ShareChestOpenResults).toHaveBeenCalledOnce();
});

it('shareChestResults finds out after a lost response that the emotes stand in chat', async () => {
  addSnackbar.mockClear();
  const answers = [{ errors: [{ message: 'down' }] }, refused('INVALID_REQUEST')];
  const ShareChestOpenResults = () => answers.shift() ?? {};
  const { result } = renderHookWithProviders(useShareChestResults, { graphql: { ShareChestOpenResults } });
  expect(await act(() => result.current.shareChestResults('1', 'token'))).toBe(true);
  expect(addSnackbar).not.toHaveBeenCalled();
});

it.each([
  [{ shareChestOpenResults: { error: null } }, undefined],
  [refused('INVALID_REQUEST'), 'You already shared these emotes to chat.'],
  [refused('SHARE_NOT_FOUND'), 'This share expired. Open a new chest to share again.'],
  [{ shareChestOpenResults: null }, GENERAL],
  [{ errors: [{ message: 'down' }] }, GENERAL],
])('shareChestResults sends a double tap once, and explains %j', async (response, text) => {
  addSnackbar.mockClear();
  const ShareChestOpenResults = vi.fn(() => response);
  const { result } = renderHookWithProviders(useShareChestResults, { graphql: { ShareChestOpenResults } });
  const share = () => result.current.shareChestResults('1', 'token');
  await act(() => Promise.all([share(), share()]));
  const sent = text === GENERAL ? 2 : 1;
  expect(ShareChestOpenResults).toHaveBeenCalledTimes(sent);
  expect(addSnackbar.mock.calls.map(([{ message }]) => message)).toEqual(text ? [text] : []);
  await act(share);
  expect(ShareChestOpenResults).toHaveBeenCalledTimes(2 * sent);
});
