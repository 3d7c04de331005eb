import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ChatStore } from '#app/chat';
import { renderHookWithProviders } from '#test/kit';
import type { ActiveStrike } from '../gate';
import { selectUnbanRequestState } from '../unban-requests';
import { useChatBanConnectionSync } from './connection-sync';
import { selectBannedSurface } from './surface';
import { useBan } from './use-ban';

const BANNED_AT = Date.parse('2026-03-02T00:00:00Z');
const [BEFORE, AFTER] = ['2026-03-01T00:00:00Z', '2026-03-03T00:00:00Z'];
const ENABLED = { isEnabled: true, cooldownMinutes: 15 };

const request = (status: string, createdAt: string, resolverMessage: string | null = null) => ({
  id: 'r1',
  status,
  createdAt,
  resolverMessage,
});

it.each([
  ['no settings, not eligible', null, null, ['generic', 'none', false, null]],
  ['requests disabled', { ...ENABLED, isEnabled: false }, null, ['requestsDisabled', 'none', false, null]],
  ['no request yet', ENABLED, null, ['cooldown', 'request', false, null]],
  ["an earlier ban's denial", ENABLED, request('DENIED', BEFORE), ['cooldown', 'request', false, null]],
  ['a cancelled request', ENABLED, request('CANCELED', AFTER), ['cooldown', 'request', false, null]],
  ['an unreadable date', ENABLED, request('PENDING', 'soon'), ['cooldown', 'request', false, null]],
  ['pending', ENABLED, request('PENDING', AFTER), ['pending', 'none', false, null]],
  ['denied', ENABLED, request('DENIED', AFTER), ['denied', 'none', false, null]],
  ['denied with a note', ENABLED, request('DENIED', AFTER, 'No.'), ['denied', 'modNote', false, 'r1']],
])('selectBannedSurface: %s', (_name, unbanRequestsSettings, lastUnbanRequest, expected) => {
  const self = { id: '9', canRequestUnban: false, lastUnbanRequest };
  const { cover, appealFormAvailable, noteReportID } = selectBannedSurface({
    isCollaboratorBan: false,
    state: selectUnbanRequestState({ channel: { id: '9', self, unbanRequestsSettings } }, BANNED_AT),
    unbanEligibilityResolved: true,
    channelID: '9',
    appealStateSettled: true,
    coverDrawn: true,
  });
  expect([cover.status.kind, cover.ctaKind, appealFormAvailable, noteReportID]).toEqual(expected);
});

it('useBan changes only when the ban does: its request has loaded, the cooldown is over', async () => {
  vi.useFakeTimers({ now: BANNED_AT });
  const strike = { type: 'ban', channelID: '9', createdAtMs: BANNED_AT } as ActiveStrike;
  const self = { id: '9', canRequestUnban: true, lastUnbanRequest: null };
  const { result, rerender } = renderHookWithProviders(() => useBan(strike, '9'), {
    graphql: { LastUnbanRequest: { channel: { id: '9', self, unbanRequestsSettings: ENABLED } } },
  });
  const held = new Set([result.current]);
  for (const minutes of [1, 1, 14, 1]) {
    await act(() => vi.advanceTimersByTimeAsync(minutes * 60_000));
    rerender();
    held.add(result.current);
  }
  expect([...held].map((ban) => [ban?.isSettled, ban?.canRequestUnban])).toEqual([
    [false, true],
    [true, false],
    [true, true],
  ]);
});

it('useChatBanConnectionSync reconnects a second after a ban ends, unless it returns or the chat closes', () => {
  vi.useFakeTimers();
  const state = {
    suspended: false,
    suspendConnection: () => void Object.assign(state, { suspended: true }),
    reconnect: () => void Object.assign(state, { suspended: false }),
  };
  const store = { getState: () => state } as unknown as ChatStore;
  const { rerender, unmount } = renderHook((isBanned) => useChatBanConnectionSync(store, isBanned), {
    initialProps: true,
  });
  const isSuspendedAfter = (...steps: (() => void)[]) => {
    for (const step of steps) step();
    vi.advanceTimersByTime(1000);
    return state.suspended;
  };
  const [ban, lift] = [() => rerender(true), () => rerender(false)];
  expect(isSuspendedAfter(lift, ban)).toBe(true);
  expect(isSuspendedAfter(lift)).toBe(false);
  expect(isSuspendedAfter(ban, lift, unmount)).toBe(true);
});
