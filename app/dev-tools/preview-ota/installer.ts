/*
 * Loads the list of preview channels and installs one release at a time. An install claims the
 * session store, fetches and parses the release and its metadata, asks about a differing
 * fingerprint, hands the bundle to the updater and gives the claim back. Stages, progress and
 * outcome reach the UI as dispatches to the store, while the caller gets a single word. Errors
 * within an install end in the store and in onError, whereas loadCatalog throws them to its
 * caller.
 */
import { Platform } from 'react-native';
import {
  isPreviewOtaAuthenticationFailure,
  type PreviewOtaNativeController,
  previewOtaNative,
} from '#app/host';
import {
  createInstallSpec,
  type FingerprintMismatch,
  type InstallSpec,
  metadataUrl,
  type OtaPlatform,
  PREVIEW_VANTREL_URL,
  type PreviewChannel,
  parseMetadata,
  parseOtaContractAtStage,
  parseRelease,
  parseVantrelChannelCatalog,
  releaseUrl,
} from './contract';
import { OtaError, type OtaErrorCode, previewFailureForCode, toOtaError } from './errors';
import { clampProgress, type PreviewOtaSessionStore, previewOtaSessionStore } from './session-store';
import { type OtaUpdater, otaUpdater } from './updater';

export interface LoadedCatalog {
  status: 'loaded';
  channels: PreviewChannel[];
  activeReleaseId: string | null;
}

export type CatalogResult = LoadedCatalog | { status: 'unavailable' };

interface InstallCallbacks {
  confirmFingerprintMismatch(mismatch: FingerprintMismatch): Promise<boolean>;
  onError(error: OtaError): void;
}

interface InstallerOptions {
  native: PreviewOtaNativeController;
  updater: OtaUpdater;
  platform: OtaPlatform;
  sessionStore: PreviewOtaSessionStore;
}

/**
 * A refused login takes precedence over the stage's code, so it is told the same way whichever
 * document was asked for.
 */
async function fetchPreviewOtaJsonAtStage(
  native: PreviewOtaNativeController,
  url: string,
  stageCode: OtaErrorCode,
) {
  try {
    return await native.fetchPreviewJson(url);
  } catch (error) {
    throw new OtaError(isPreviewOtaAuthenticationFailure(error) ? 'AUTHENTICATION_FAILED' : stageCode, error);
  }
}

export function createPreviewOtaInstaller({ native, updater, platform, sessionStore }: InstallerOptions) {
  // The actions are taken from the state once, but values such as progress must be read through
  // getState at the moment of use.
  const { claimInstall, releaseInstall, dispatch } = sessionStore.getState();
  const isUnavailable = () => native.isStub || updater.isStub;

  async function loadCatalog(): Promise<CatalogResult> {
    if (isUnavailable()) return { status: 'unavailable' };
    const json = await fetchPreviewOtaJsonAtStage(native, PREVIEW_VANTREL_URL, 'MANIFEST_FETCH_FAILED');
    const channels = parseOtaContractAtStage(() => parseVantrelChannelCatalog(json), 'MANIFEST_INVALID');
    return { status: 'loaded', channels, activeReleaseId: updater.getActiveBundleId() };
  }

  async function fetchInstallSpec(id: string): Promise<InstallSpec> {
    // A missing or empty hash becomes null, which can't equal the bundle's non-empty fingerprint,
    // so the install will ask for confirmation.
    const fingerprint = updater.getFingerprintHash() || null;
    const releaseJson = await fetchPreviewOtaJsonAtStage(native, releaseUrl(id), 'RELEASE_FETCH_FAILED');
    const release = parseOtaContractAtStage(() => parseRelease(releaseJson, platform), 'RELEASE_INVALID');
    const metadataJson = await fetchPreviewOtaJsonAtStage(
      native,
      metadataUrl(id, platform),
      'METADATA_FETCH_FAILED',
    );
    const metadata = parseOtaContractAtStage(() => parseMetadata(metadataJson, platform), 'METADATA_INVALID');
    // A bundle without a fingerprint keeps its own code, FINGERPRINT_UNAVAILABLE; documents that
    // describe another release get INSTALL_SPEC_INVALID.
    return parseOtaContractAtStage(
      () => createInstallSpec(id, release, metadata, fingerprint),
      'INSTALL_SPEC_INVALID',
    );
  }

  async function stageBundle({ releaseId, fileUrl, fileHash }: InstallSpec): Promise<void> {
    dispatch({ type: 'stage', stage: 'installing' });
    // Rounding to hundredths and skipping repeats spares the store's subscribers needless updates:
    // 0.421 and 0.424 both give 0.42, which is dispatched once.
    const subscription = updater.subscribeProgress((reported) => {
      const progress = Math.round(clampProgress(reported) * 100) / 100;
      if (progress !== sessionStore.getState().progress) dispatch({ type: 'progress', progress });
    });
    let isStaged: boolean;
    try {
      isStaged = await updater.updateBundle({ bundleId: releaseId, fileUrl, fileHash, status: 'UPDATE' });
    } catch (error) {
      throw new OtaError('INSTALL_FAILED', error);
    } finally {
      subscription.remove();
    }
    // Stands outside the try, whose catch would otherwise turn this rejection into INSTALL_FAILED.
    if (!isStaged) throw new OtaError('INSTALL_REJECTED');
    dispatch({ type: 'staged', releaseId });
  }

  async function install(
    { releaseId }: { releaseId: string },
    { confirmFingerprintMismatch, onError }: InstallCallbacks,
  ): Promise<'busy' | 'cancelled' | 'installed' | 'failed'> {
    // Stands before the try, so a busy call returns without reaching the finally, which would
    // release the claim of the install already running.
    if (!claimInstall()) return 'busy';
    try {
      if (isUnavailable()) {
        dispatch({ type: 'failed', failure: 'unavailable' });
        return 'failed';
      }
      dispatch({ type: 'attempted', releaseId });
      const spec = await fetchInstallSpec(releaseId);
      if (spec.fingerprintMismatch) {
        dispatch({ type: 'stage', stage: 'confirming' });
        if (!(await confirmFingerprintMismatch(spec.fingerprintMismatch))) {
          dispatch({ type: 'stage', stage: 'cancelled' });
          return 'cancelled';
        }
      }
      await stageBundle(spec);
      return 'installed';
    } catch (thrown) {
      // An error that has no code yet, such as one thrown by the confirmation callback, becomes
      // UNEXPECTED and is shown as 'invalid-response'.
      const error = toOtaError(thrown);
      dispatch({ type: 'failed', failure: previewFailureForCode(error.code) });
      onError(error);
      return 'failed';
    } finally {
      // Runs on success, cancellation and failure alike, after the outcome is in the store.
      releaseInstall();
    }
  }

  return { sessionStore, loadCatalog, install };
}

export const previewOtaInstaller = createPreviewOtaInstaller({
  native: previewOtaNative,
  updater: otaUpdater,
  platform: Platform.OS === 'ios' ? 'ios' : 'android',
  sessionStore: previewOtaSessionStore,
});
