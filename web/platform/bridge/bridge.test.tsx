import { renderHook } from '@testing-library/react';
import * as v from 'valibot';
import { beforeEach, expect, test, vi } from 'vitest';
import { setUpPage } from '../testing';
import {
  BrowserLauncher,
  filteredArraySchema,
  getDeviceInfo,
  isAndroidHost,
  isInNativeApp,
  isIosHost,
  ReportSubmitStatus,
  sendTapPrediction,
  sendTapUsername,
  sendToast,
  useConfirmAction,
  useReportUser,
  useSocialAuthListeners,
} from '.';

const { service, records, idOf } = setUpPage();

let posted: unknown[];
beforeEach(() => {
  posted = [];
  vi.stubGlobal('ReactNativeWebView', { postMessage: (text: string) => posted.push(JSON.parse(text)) });
});

const fromApp = (eventName: string, data: unknown) =>
  dispatchEvent(new CustomEvent('portal-bridge', { detail: { eventName, data } }));

test('sendTapUsername sends both events, then calls the host object', () => {
  vi.stubGlobal('ModViewMobileWidgetWebviewMethods', {
    onTapUsername: (login: string) => posted.push(login),
  });
  sendTapUsername('ada');
  expect(posted).toEqual([
    { eventName: 'tap-username', data: { login: 'ada' } },
    { eventName: 'tap-username-with-source', data: { login: 'ada', sourceType: '', sourceId: '' } },
    'ada',
  ]);
});

const YES = { confirmed: true };
test.each([
  ['runs once for a matching answer', 'ban', [{ ...YES, portalsEventHookActionType: 'ban' }, YES], 1],
  ['ignores answers of another or no type', 'ban', [{ ...YES, portalsEventHookActionType: 'x' }, YES], 0],
  ['takes any answer when given no type', undefined, [{ ...YES, portalsEventHookActionType: 'x' }, YES], 1],
  ['drops the action on a refusal', undefined, [{ confirmed: false }, YES], 0],
  ['keeps the action pending on junk', undefined, [{ confirmed: 'no' }, null, YES], 1],
])('useConfirmAction %s', (_title, portalsEventHookActionType, answers, runs) => {
  const action = vi.fn();
  renderHook(useConfirmAction).result.current(action, { portalsEventHookActionType });
  expect(posted).toMatchObject([{ eventName: 'confirm-action' }]);
  for (const answer of answers) fromApp('user-confirm-action', answer);
  expect(action).toHaveBeenCalledTimes(runs);
});

test('useConfirmAction runs the action at once outside the app', () => {
  vi.stubGlobal('ReactNativeWebView', undefined);
  const action = vi.fn();
  renderHook(useConfirmAction).result.current(action);
  expect(action).toHaveBeenCalledOnce();
});

test('useReportUser sends the login along and hands back how the report ended', async () => {
  const onClose = vi.fn();
  const report = renderHook(useReportUser).result.current;
  await report({ targetUserID: 'nobody' });
  service().control('next-answer', { error: 'down' });
  await expect(report({ targetUserID: idOf('orla') })).rejects.toThrow('down');
  await report({ targetUserID: idOf('ada'), contentID: 'm1' }, onClose);
  expect(posted).toEqual([
    {
      eventName: 'report-user',
      data: { targetUserID: idOf('ada'), contentID: 'm1', targetUserLogin: 'ada' },
    },
  ]);
  fromApp('close-report', { success: true });
  fromApp('close-report', { success: false });
  expect(onClose.mock.calls).toEqual([[ReportSubmitStatus.Success], [ReportSubmitStatus.Unsubmitted]]);
});

test('useSocialAuthListeners keeps event values out of the log and crash reports', async () => {
  const [first, second, onError] = [vi.fn(), vi.fn(), vi.fn()];
  const { rerender } = renderHook((onSuccess) => useSocialAuthListeners({ onSuccess, onError }), {
    initialProps: first,
  });
  rerender(second);
  fromApp('social-auth-success', { code: 'SECRET', idToken: 'SECRET' });
  fromApp('social-auth-success', { code: 'SECRET', state: 777_123_777 });
  fromApp('social-auth-error', { code: 0, authProvider: 'orvane' });

  expect(first).not.toHaveBeenCalled();
  expect(second.mock.calls).toEqual([[{ code: 'SECRET', idToken: 'SECRET' }]]);
  expect(onError).toHaveBeenCalledWith({ code: 0, authProvider: 'orvane', errorCode: 1000 });
  await vi.waitFor(() =>
    expect(records('crash')).toMatchObject([{ extra: { message: 'Failed to parse event args' } }]),
  );
  const said = JSON.stringify([records('crash'), vi.mocked(console.log).mock, vi.mocked(console.error).mock]);
  expect(said).toContain('PortalBridgeDebug');
  expect(said).not.toMatch(/SECRET|777123777/);
});

test.each([
  ['Linux; Android 14', 5, undefined, 'android'],
  ['Macintosh', 5, undefined, 'ios'],
  ['Macintosh', 0, undefined, null],
  ['iPhone', 5, 'android', 'android'],
])(
  'isAndroidHost and isIosHost of %s with %i touch points, declared as %s: %s',
  (userAgent, maxTouchPoints, platform, host) => {
    vi.stubGlobal('navigator', { userAgent, maxTouchPoints });
    vi.stubGlobal('ClipEditorWebviewHost', { platform });
    expect([isAndroidHost(), isIosHost()]).toEqual([host === 'android', host === 'ios']);
  },
);

test('isAndroidHost and isIosHost follow a replaced platform function', () => {
  vi.stubGlobal('ReactNativeWebView', undefined);
  expect(isInNativeApp()).toBe(false);
  vi.spyOn(window.VexoraPlugins as { getPlatform(): string }, 'getPlatform').mockReturnValue('ios');
  expect([isInNativeApp(), isIosHost(), isAndroidHost()]).toEqual([true, true, false]);
});

test.each([
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)', 'iOS', ['MOBILE', 'IOS', 'IOS']],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', 'web', ['DESKTOP', 'MACOS', undefined]],
  ['Mozilla/5.0 (X11; CrOS x86_64 14541.0.0)', '', ['DESKTOP', 'CHROMEOS', undefined]],
  ['', 'android', ['DESKTOP', 'OTHER', 'ANDROID']],
])('getDeviceInfo of "%s" opened from "%s" is %j', (userAgent, origin, expected) => {
  vi.stubGlobal('navigator', { userAgent });
  history.replaceState(null, '', `?platform_origin=${origin}`);
  expect(Object.values(getDeviceInfo())).toEqual(expected);
});

test("BrowserLauncher calls the app's method where there is one, else the browser's", async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const openInAppWebView = vi.fn();
  vi.stubGlobal('VexoraNativePlugins', { BrowserLauncher: { openInAppWebView } });
  await BrowserLauncher.openInAppWebView({ url: '/a' });
  expect(await BrowserLauncher.launchBrowserWithUrl({ url: '/b' })).toEqual({ success: true, url: '/b' });
  expect(openInAppWebView).toHaveBeenCalledWith({ url: '/a' });
  expect(open.mock.calls).toEqual([['/b', '_blank', 'noopener,noreferrer']]);
});

test('filteredArraySchema drops the elements that fail', () => {
  expect(v.parse(filteredArraySchema(v.number()), [1, 'x', null, 2])).toEqual([1, 2]);
});

test.each([
  ['tap-prediction', () => sendTapPrediction('orla'), { channelLogin: 'orla' }],
  ['toast', () => sendToast({ text: 'Saved' }), { text: 'Saved' }],
])('the app receives "%s"', (eventName, send, data) => {
  send();
  expect(posted).toEqual([{ eventName, data }]);
});
