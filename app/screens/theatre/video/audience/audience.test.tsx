import { act, render, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setGeoCountry } from '#app/platform';
import { createTestFlags, installFakeHost } from '#test/kit';
import { type AuditPingInput, useAudienceAuditPing } from './audit-ping';
import { AppStartFiveMinutePlayManager } from './five-minute-play';
import { AUDIT_SCHEDULE_FLAG, resolveProduct } from './product';

beforeEach(() => void vi.useFakeTimers({ now: 100_900 }));
afterEach(() => void vi.unstubAllGlobals());

it.each([
  ['orla', [['7', 100, 100]], 'dtvr'],
  ['orla', [['8', 0, 200], ['7', 101, 200], ['7', 0, 200, 1], ['7', '0', 200], null], 'dcr'],
  ['orla', 'damaged', 'dcr'],
  ['Vexora_Arena', [], 'dtvr'],
])('resolveProduct: %s with the schedule %j is %s', (login, schedule, product) => {
  const flags = createTestFlags({ [AUDIT_SCHEDULE_FLAG]: { schedule } });
  expect(resolveProduct(flags, '7', login, 100)).toBe(product);
});

it('useAudienceAuditPing pairs each Start with an End of the same stream, in the United States only', () => {
  const queries: string[] = [];
  vi.stubGlobal('fetch', (url: string) => Promise.reject(queries.push(url.replace(/.*apid=[^&]+&/, ''))));
  const playing: AuditPingInput = {
    enabled: true,
    isPlaying: true,
    streamId: 'a&b',
    channelId: '7',
    channelLogin: 'orla',
    getSessionId: () => undefined,
    flags: createTestFlags(),
  };
  setGeoCountry('NL');
  const { rerender, unmount } = renderHook(useAudienceAuditPing, { initialProps: playing });
  expect(queries).toEqual([]);

  act(() => setGeoCountry('US'));
  rerender({ ...playing, getSessionId: () => 's' });
  vi.advanceTimersByTime(2000);
  rerender({ ...playing, getSessionId: () => 's', streamId: 'c' });
  rerender({ ...playing, isPlaying: false });
  unmount();
  expect(queries).toEqual([
    'sessionid=a%26b&streamid=a%26b&pingtype=1&product=dcr&uoo=1&createtm=100',
    'sessionid=a%26b&streamid=a%26b&pingtype=3&product=dcr&uoo=1&createtm=102',
    'sessionid=s&streamid=c&pingtype=1&product=dcr&uoo=1&createtm=102',
    'sessionid=s&streamid=c&pingtype=3&product=dcr&uoo=1&createtm=102',
  ]);
});

it('AppStartFiveMinutePlayManager adds up the spans of play, and reports five minutes to the host once', () => {
  const recordFiveMinutePlay = vi.fn();
  installFakeHost({ VexoraRNFiveMinutePlay: { recordFiveMinutePlay } });
  const { rerender } = render(null);
  const reportsAfter = (active: boolean, seconds: number) => {
    rerender(<AppStartFiveMinutePlayManager active={active} />);
    vi.advanceTimersByTime(seconds * 1000);
    return recordFiveMinutePlay.mock.calls.length;
  };
  expect([reportsAfter(true, 180), reportsAfter(false, 600), reportsAfter(true, 119)]).toEqual([0, 0, 0]);
  expect([reportsAfter(true, 1), reportsAfter(false, 1), reportsAfter(true, 600)]).toEqual([1, 1, 1]);
});
