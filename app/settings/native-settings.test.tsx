import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, keyValueStore, lifecycle } from '#app/platform';
import { createMemoryStorageAdapter } from '#app/storage';
import { installFakeHost } from '#test/kit';
import {
  backgroundAudioSetting,
  backgroundAudioVeto,
  createNativeSettingStore,
  pipAutoPopoutSetting,
  readNativeSetting,
  setNativeSettingsWriteErrorSink,
  useNativeSetting,
  useNativeSettingsErrorReporting,
  usePlayInBackgroundPreference,
} from '.';

/** A host whose writes settle by hand. */
function hostWith(text: unknown = null) {
  const texts = new Map<string, unknown>([['background_audio', text]]);
  const writes: { take(): void; refuse(): void }[] = [];
  const module = {
    getSetting: vi.fn((key: string) => texts.get(key) as string | null),
    setSetting: vi.fn(
      (key: string, next: string) =>
        new Promise<void>((resolve, reject) => {
          writes.push({
            take: () => {
              texts.set(key, next);
              resolve();
            },
            refuse: () => reject(new Error('full')),
          });
        }),
    ),
  };
  return { module, texts, writes };
}
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

it.each([
  ['"never"', 'never'],
  [null, 'always'],
  ['{', 'always'],
  ['"sometimes"', 'always'],
  ['7', 'always'],
])('createNativeSettingStore reads %s of the host as %s', (text, expected) => {
  expect(createNativeSettingStore(backgroundAudioSetting, hostWith(text).module).getSnapshot()).toBe(
    expected,
  );
});

it('createNativeSettingStore reads the default from a host that throws', () => {
  const getSetting = () => {
    throw new Error('locked');
  };
  const store = createNativeSettingStore(backgroundAudioSetting, { getSetting, setSetting() {} });
  expect([store.getSnapshot(), store.read()]).toEqual(['always', 'always']);
});

it("createNativeSettingStore keeps the viewer's value until all writes settle, and re-reads on failure", async () => {
  const { module, writes } = hostWith('"always"');
  const [sink, heard] = [vi.fn(), vi.fn()];
  setNativeSettingsWriteErrorSink(sink);
  const store = createNativeSettingStore(backgroundAudioSetting, module);
  store.subscribe(heard);
  store.set('never');
  store.set('headphones');
  store.set('headphones');
  writes[0]?.refuse();
  writes[2]?.refuse();
  await settle();
  store.reseed();
  expect([store.getSnapshot(), store.read(), heard.mock.calls.length]).toEqual([
    'headphones',
    'headphones',
    2,
  ]);
  module.getSetting.mockClear();
  writes[1]?.take();
  module.getSetting.mockReturnValue('"never"');
  await settle();
  expect([store.getSnapshot(), module.getSetting.mock.calls.length]).toEqual(['never', 1]);
  expect(sink.mock.calls).toEqual(Array(2).fill([{ nativeKey: 'background_audio', reason: 'rejected' }]));
});

it('createNativeSettingStore reports a host that throws, and reads it again', async () => {
  const { module } = hostWith('"always"');
  module.setSetting.mockImplementation(() => {
    throw new Error('gone');
  });
  const reportError = vi.fn();
  renderHook(() => useNativeSettingsErrorReporting(reportError));
  // Another surface of the host, which has closed.
  renderHook(() => useNativeSettingsErrorReporting(vi.fn())).unmount();
  const store = createNativeSettingStore(backgroundAudioSetting, module);
  store.set('never');
  expect(store.getSnapshot()).toBe('never');
  await settle();
  expect(store.getSnapshot()).toBe('always');
  expect(reportError).toHaveBeenCalledWith(
    new Error('native settings write failed (threw)'),
    expect.objectContaining({ level: 'warning', additionalInfo: { settingName: 'background_audio' } }),
  );
});

it('useNativeSetting takes over what the host changed while the app was away', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const { module, texts } = hostWith('"always"');
  installFakeHost({ VexoraUserSettingsModule: module });
  const { result } = renderHook(() => useNativeSetting(backgroundAudioSetting));
  expect(result.current).toMatchObject({ value: 'always', isHydrated: true, isNative: true });
  texts.set('background_audio', '"never"');
  act(() => {
    app.moveTo('background');
    app.moveTo('active');
  });
  expect(result.current.value).toBe('never');
});

it('useNativeSetting keeps the setting in the app’s storage when the host keeps none', async () => {
  const store = createMemoryStorageAdapter({ pipAutoPopout: 'false' });
  keyValueStore.install(store);
  expect(readNativeSetting(pipAutoPopoutSetting)).toBe(true);
  await settle();
  expect(readNativeSetting(pipAutoPopoutSetting)).toBe(false);
  const { result } = renderHook(() => useNativeSetting(pipAutoPopoutSetting));
  act(() => result.current.setValue(true));
  expect(result.current).toMatchObject({ value: true, isHydrated: true, isNative: false });
  expect(await store.getItem('pipAutoPopout')).toBe('true');
});

it('usePlayInBackgroundPreference sends the override to the host, and the setting again after it', () => {
  const setBgaSetting = vi.fn();
  const { module } = hostWith('"headphones"');
  installFakeHost({ VexoraUserSettingsModule: module, VexoraRNBackgroundAudio: { setBgaSetting } });
  const { result, rerender } = renderHook(
    ({ chatOnly }) =>
      usePlayInBackgroundPreference({
        nativeOverride: backgroundAudioVeto({ isParticipatingDJ: false, chatOnly }),
      }),
    { initialProps: { chatOnly: true } },
  );
  expect(result.current.setting).toBe('headphones');
  rerender({ chatOnly: false });
  expect(setBgaSetting.mock.calls).toEqual([['never'], ['headphones']]);
});
