import { expect, it, vi } from 'vitest';
import { HOST_NAVIGATION_MODULE } from '#app/host';
import { noop } from '#app/platform';
import { createTestPlatform, installFakeHost, renderHookWithProviders } from '#test/kit';
import { useOpenModView } from './open-mod-view';

const navigate = vi.hoisted(() => vi.fn());
vi.mock('#app/navigation', async (load) => ({
  ...(await load<object>()),
  useAppNavigationOrNull: () => ({ navigate }),
}));

it.each([
  { opens: 'redesign', hasRedesign: true, flag: true },
  { opens: 'redesign', hasRedesign: true, isReady: false },
  { opens: 'classic', hasRedesign: true, isReady: false, override: false },
  { opens: 'classic', hasRedesign: true },
  { opens: 'classic' },
  { opens: 'ModView', flag: true },
  { opens: 'ModView', override: true },
  { opens: undefined, hasHost: false, flag: true },
  { opens: undefined, channelID: '' },
])(
  'useOpenModView: %j',
  ({ opens, hasHost = true, hasRedesign, flag = false, isReady = true, override, channelID = '900' }) => {
    const opened: string[] = [];
    navigate.mockImplementation((route) => opened.push(route));
    const host = {
      openChannel: noop,
      getModViewFlagOverride: () => override,
      openModView: () => opened.push('classic'),
      ...(hasRedesign && { openModViewRedesign: () => opened.push('redesign') }),
    };
    installFakeHost(hasHost ? { [HOST_NAVIGATION_MODULE]: host } : {});
    const { platform } = createTestPlatform({ flags: { 'mobile-mvr': flag } });
    Object.assign(platform.flags ?? {}, { isReady: () => isReady });
    const { result } = renderHookWithProviders(() => useOpenModView(channelID), { platform });
    expect(result.current()).toBe(opens !== undefined);
    expect(opened).toEqual(opens ? [opens] : []);
  },
);
