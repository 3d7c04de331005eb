/** Which theatre shows a past broadcast: the host's classic one, or the app's own for portrait videos. */
export type VodTheatreKind = 'classic' | 'vertical';

interface VodRenditions {
  /** The video's renditions; missing when its data doesn't list them. */
  renditions?: readonly { isPortrait: boolean }[] | null;
  /** Whether the device may show the app's own theatre. */
  hasVodCapability: boolean;
}

interface VodViewer {
  hasVodCapability: boolean;
  corvaleEnabled: boolean;
  isPhone: boolean;
  storedPrefersClassic: boolean;
  /** Whether the route asks for the classic theatre. */
  explicitClassicRequest?: boolean;
}

export interface VodRouteForkInput extends VodRenditions, VodViewer {
  loading: boolean;
  errored: boolean;
}

/** Whether a video has exactly one rendition, in portrait. */
export const isVodCorvaleEligible = (
  renditions: VodRenditions['renditions'],
  hasVodCapability: boolean,
): boolean => hasVodCapability && renditions?.length === 1 && renditions[0]?.isPortrait === true;

/** Whether the classic theatre is certain before the video's data has loaded. */
export const isVodClassicBeforeLoad = (viewer: VodViewer): boolean =>
  !viewer.corvaleEnabled ||
  !viewer.isPhone ||
  !viewer.hasVodCapability ||
  viewer.storedPrefersClassic ||
  viewer.explicitClassicRequest === true;

export const resolveVodTheatreKind = (input: VodRenditions & VodViewer): VodTheatreKind =>
  !isVodClassicBeforeLoad(input) && isVodCorvaleEligible(input.renditions, input.hasVodCapability)
    ? 'vertical'
    : 'classic';

/** The theatre for a past broadcast; null while that is still unknown. */
export function resolveVodRouteFork(input: VodRouteForkInput): VodTheatreKind | null {
  if (input.loading && !isVodClassicBeforeLoad(input)) return null;
  return input.errored ? 'classic' : resolveVodTheatreKind(input);
}

export const canSwitchVodToVertical = ({
  renditions,
  hasVodCapability,
  corvaleEnabled,
  isPhone,
}: VodRenditions & Pick<VodViewer, 'corvaleEnabled' | 'isPhone'>): boolean =>
  corvaleEnabled && isPhone && isVodCorvaleEligible(renditions, hasVodCapability);
