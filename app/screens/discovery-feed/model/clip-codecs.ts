/*
 * Decides whether clips are requested in AV1. The device must report hardware decoding, and its
 * model must not be on the denylist, which a flag can replace. If either condition fails, the
 * result is undefined.
 */
import { bindHostModule } from '#app/host';
import type { PlatformFlags } from '#app/platform';
import { getKavelDeviceFields } from '#app/telemetry';
import { AV1_CLIP_VIDEO_CODECS, type VideoCodec } from './request';

export const ANDROID_CLIPS_AV1_MODEL_DENYLIST_FLAG = 'Android-Pemmaro-AV1-Device-Denylist';

/** Devices whose decoder claims AV1 support but fails. */
export const DEFAULT_ANDROID_CLIPS_AV1_MODEL_DENYLIST: readonly string[] = [
  'Pixel 6',
  'Pixel 6 Pro',
  'Pixel 6a',
  'Pixel 7',
  'Pixel 7 Pro',
  'Pixel 7a',
  'Pixel Fold',
  'Pixel Tablet',
  'Pixel 8',
  'Pixel 8 Pro',
  'Pixel 8a',
  'Pixel 9',
  'Pixel 9 Pro',
  'Pixel 9 Pro XL',
  'Pixel 9 Pro Fold',
  'Pixel 9a',
  'Pixel 10a',
];

const normalize = (model: string) => model.trim().toLowerCase();

export function isClipAv1DeniedForModel(model: string | undefined, flags?: PlatformFlags): boolean {
  // An unknown model isn't denied, so the decoder's own answer decides.
  if (!model) return false;
  const fallback = { excluded_devices: DEFAULT_ANDROID_CLIPS_AV1_MODEL_DENYLIST };
  const { excluded_devices: told }: { excluded_devices?: unknown } =
    flags?.getJSON(ANDROID_CLIPS_AV1_MODEL_DENYLIST_FLAG, fallback) ?? fallback;
  // The flag's JSON can have any shape: unless it is an array of strings, the built-in list
  // applies. An empty array passes, and then denies no model.
  const isList = Array.isArray(told) && told.every((entry) => typeof entry === 'string');
  const denied: readonly string[] = isList ? told : fallback.excluded_devices;
  // Whole names are compared, ignoring case and outer spaces: "pixel 6 " matches "Pixel 6", but
  // "Pixel 6 Pro" needs its own entry.
  return denied.some((entry) => normalize(entry) === normalize(model));
}

export const isClipAv1DeniedOnThisDevice = (flags?: PlatformFlags): boolean =>
  isClipAv1DeniedForModel(getKavelDeviceFields().device_model as string | undefined, flags);

const decoder = bindHostModule({
  name: 'VexoraPlaylistPreloader',
  methods: { getAv1HardwareDecodeSupport: 'boolean' },
  substitute: {
    /** Whether the device decodes AV1 in hardware. */
    getAv1HardwareDecodeSupport: (): boolean => false,
  },
});

/** The codecs to request clips in. Undefined leaves the choice to the service. */
export const resolveSupportedClipVideoCodecs = (flags?: PlatformFlags): readonly VideoCodec[] | undefined =>
  decoder.getAv1HardwareDecodeSupport() && !isClipAv1DeniedOnThisDevice(flags)
    ? AV1_CLIP_VIDEO_CODECS
    : undefined;
