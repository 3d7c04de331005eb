/** The addresses and documents of Vantrel, the catalogue of preview bundles. The parsers throw on bad input. */
import * as v from 'valibot';
import { endpoints } from '#app/platform';
import { OtaError, type OtaErrorCode, toOtaError } from './errors';

export type OtaPlatform = 'android' | 'ios';

const ROOT = endpoints().previewBundles;

export const PREVIEW_VANTREL_URL = `${ROOT}/channels.json`;

const releaseFolder = (releaseId: string) => `${ROOT}/releases/${encodeURIComponent(releaseId)}`;
export const releaseUrl = (releaseId: string): string => `${releaseFolder(releaseId)}/release.json`;
export const metadataUrl = (releaseId: string, platform: OtaPlatform): string =>
  `${releaseFolder(releaseId)}/${platform}/metadata.json`;

const Text = v.pipe(v.string(), v.nonEmpty());
// Dots survive encoding, and would lead out of the releases' folder.
const ReleaseId = v.pipe(Text, v.notValues(['.', '..']));
const Channel = v.object({ id: Text, releaseId: ReleaseId });
// The prefix includes the slash after the host, so no other origin can begin with it.
const Bundle = v.object({ fileUrl: v.pipe(v.string(), v.startsWith(`${ROOT}/`)), fileHash: Text });
const Release = v.object({ id: Text, bundles: v.record(v.string(), v.unknown()) });

export type PreviewChannel = v.InferOutput<typeof Channel>;

export const parseVantrelChannelCatalog = (json: unknown): PreviewChannel[] =>
  v.parse(v.object({ channels: v.array(Channel) }), json).channels;

export function parseRelease(json: unknown, platform: OtaPlatform) {
  const { id, bundles } = v.parse(Release, json);
  return { id, ...v.parse(Bundle, bundles[platform]) };
}

export const parseMetadata = (json: unknown, platform: OtaPlatform) =>
  v.parse(v.object({ releaseId: Text, platform: v.literal(platform), fingerprint: v.nullish(Text) }), json);

type ReleaseRecord = ReturnType<typeof parseRelease>;
type MetadataRecord = ReturnType<typeof parseMetadata>;

/** A fingerprint names the native code that a bundle was built against. */
export interface FingerprintMismatch {
  installedFingerprint: string | null;
  bundleFingerprint: string;
}

export interface InstallSpec {
  releaseId: string;
  fileUrl: string;
  fileHash: string;
  fingerprintMismatch: FingerprintMismatch | null;
}

export function createInstallSpec(
  releaseId: string,
  { id, fileUrl, fileHash }: ReleaseRecord,
  metadata: MetadataRecord,
  installedFingerprint: string | null,
): InstallSpec {
  if (id !== releaseId || metadata.releaseId !== releaseId)
    throw new Error('The documents describe another release');
  const bundleFingerprint = metadata.fingerprint;
  if (!bundleFingerprint) throw new OtaError('FINGERPRINT_UNAVAILABLE');
  const fits = installedFingerprint === bundleFingerprint;
  return {
    releaseId,
    fileUrl,
    fileHash,
    fingerprintMismatch: fits ? null : { installedFingerprint, bundleFingerprint },
  };
}

export function parseOtaContractAtStage<T>(parse: () => T, stageCode: OtaErrorCode): T {
  try {
    return parse();
  } catch (error) {
    throw toOtaError(error, stageCode);
  }
}
