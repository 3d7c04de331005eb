/*
 * Tests the installer against a real session store, with a fake JSON fetch behind the native
 * controller and a fake updater. By default setUp describes a release that installs without
 * questions, and a scenario overrides one piece of it, so a changed outcome comes from that piece.
 * Each call of setUp makes its own store, so claims and progress don't leak between tests.
 */
import { expect, it, vi } from 'vitest';
import { createPreviewOtaNativeController, PREVIEW_OTA_AUTHENTICATION_FAILURE_CODE } from '#app/host';
import { endpoints } from '#app/platform';
import { createPreviewOtaInstaller } from './installer';
import { createPreviewOtaSessionStore } from './session-store';
import type { OtaUpdater } from './updater';

/**
 * The slash proves that addresses encode the id: the documents are filed under topic%2F1, so an
 * address with a bare slash would find none.
 */
const ID = 'topic/1';
const FOLDER = `${endpoints().previewBundles}/releases/topic%2F1`;

interface Scenario {
  bundle?: object;
  metadata?: object;
  fetchError?: object;
  updater?: Partial<OtaUpdater>;
}

function setUp({ bundle, metadata, fetchError, updater }: Scenario = {}) {
  const android = { fileUrl: `${FOLDER}/bundle.zip`, fileHash: 'hash', ...bundle };
  const documents: Record<string, object> = {
    [`${FOLDER}/release.json`]: { id: ID, bundles: { android } },
    [`${FOLDER}/android/metadata.json`]: {
      releaseId: ID,
      platform: 'android',
      fingerprint: 'fp',
      ...metadata,
    },
  };
  const sessionStore = createPreviewOtaSessionStore();
  const remove = vi.fn();
  const installer = createPreviewOtaInstaller({
    platform: 'android',
    sessionStore,
    native: createPreviewOtaNativeController({
      // For an address without a document the fake resolves to undefined instead of rejecting, so
      // a wrong address shows up as an invalid document, not as a failed fetch.
      fetchPreviewJson: async (url: string) => (fetchError ? Promise.reject(fetchError) : documents[url]),
    }),
    updater: {
      isStub: false,
      // Equals the fingerprint in the default metadata, so no confirmation is asked unless a
      // scenario changes one of them.
      getFingerprintHash: () => 'fp',
      getActiveBundleId: () => null,
      subscribeProgress(listener) {
        // Reported at once, during the subscription. 0.004 rounds to the 0 already stored and is
        // dropped, 0.126 gives 0.13, 0.129 gives 0.13 again and is dropped, and 1.7 is clamped to
        // 1.
        for (const progress of [0.004, 0.126, 0.129, 1.7]) listener(progress);
        return { remove };
      },
      updateBundle: async () => true,
      ...updater,
    },
  });
  const onError = vi.fn();
  const install = (confirms = true) =>
    installer.install({ releaseId: ID }, { confirmFingerprintMismatch: async () => confirms, onError });
  return { install, sessionStore, onError, remove };
}

it('createPreviewOtaInstaller stages one release at a time, with progress in hundredths', async () => {
  const { install, sessionStore, remove } = setUp();
  const progress: number[] = [];
  sessionStore.subscribe((state) => state.stage === 'installing' && progress.push(state.progress));
  // The first call claims the install before its first await, so the second, made in the same
  // tick, finds it taken.
  expect(await Promise.all([install(), install()])).toEqual(['installed', 'busy']);
  expect(progress).toEqual([0, 0.13, 1]);
  expect(sessionStore.getState()).toMatchObject({ stagedReleaseId: ID, installInProgress: false });
  expect(remove).toHaveBeenCalledOnce();
});

it('createPreviewOtaInstaller installs a bundle with another fingerprint only when confirmed', async () => {
  const { install, onError } = setUp({ metadata: { fingerprint: 'other' } });
  // Both calls use one store, so the second also shows that a cancelled install gives its claim
  // back: otherwise it would return 'busy'.
  expect([await install(false), await install(true)]).toEqual(['cancelled', 'installed']);
  expect(onError).not.toHaveBeenCalled();
});

// Each row holds the code that onError gets, the failure left in the store, and the scenario. The
// first row has no code because a stub updater ends the install without an error, and onError
// isn't called.
it.each<[string | undefined, string, Scenario]>([
  [undefined, 'unavailable', { updater: { isStub: true } }],
  [
    'AUTHENTICATION_FAILED',
    'authentication',
    { fetchError: { code: PREVIEW_OTA_AUTHENTICATION_FAILURE_CODE } },
  ],
  ['RELEASE_FETCH_FAILED', 'invalid-response', { fetchError: new Error('offline') }],
  ['RELEASE_INVALID', 'invalid-response', { bundle: { fileHash: '' } }],
  [
    'RELEASE_INVALID',
    'invalid-response',
    { bundle: { fileUrl: 'https://elsewhere.example/previews/a.zip' } },
  ],
  ['METADATA_INVALID', 'invalid-response', { metadata: { platform: 'ios' } }],
  ['INSTALL_SPEC_INVALID', 'invalid-response', { metadata: { releaseId: 'other' } }],
  ['FINGERPRINT_UNAVAILABLE', 'unavailable', { metadata: { fingerprint: null } }],
  ['INSTALL_REJECTED', 'install', { updater: { updateBundle: async () => false } }],
  ['INSTALL_FAILED', 'install', { updater: { updateBundle: () => Promise.reject(new Error('disk')) } }],
])('createPreviewOtaInstaller fails with %s as "%s", and ends its claim', async (code, failure, scenario) => {
  const { install, sessionStore, onError } = setUp(scenario);
  expect(await install()).toBe('failed');
  expect(sessionStore.getState()).toMatchObject({ stage: 'failed', failure, installInProgress: false });
  expect(onError.mock.calls[0]?.[0].code).toBe(code);
});
