import type { SourceGroup } from './view/native-view';

/** A stream's video format. */
export interface StreamFormat {
  /** Whether the stream has both a landscape and a portrait rendition. */
  isDualFormat?: boolean | null;
  width?: number | null;
  height?: number | null;
}

export const isFormatKnown = ({ isDualFormat, width, height }: StreamFormat): boolean =>
  Boolean(isDualFormat || (width && height));

/** Previews show the landscape rendition of a dual-format stream only to viewers in "treatment". */
export type DualFormatArm = 'treatment' | 'control';

const isNarrow = ({ width, height }: StreamFormat): boolean =>
  width != null && height != null && height !== 0 && width / height < 1;

export const isStreamVertical = (stream: StreamFormat, dualFormatArm?: DualFormatArm): boolean =>
  stream.isDualFormat ? dualFormatArm !== 'treatment' : isNarrow(stream);

export interface StreamPreviews extends StreamFormat {
  previewImageURL?: string | null;
  previewImageURLVertical?: string | null;
}

export function getStreamThumbnailUrl(stream: StreamPreviews, dualFormatArm?: DualFormatArm): string | null {
  const { previewImageURL: landscape, previewImageURLVertical: portrait } = stream;
  const url = isStreamVertical(stream, dualFormatArm) ? portrait || landscape : landscape || portrait;
  return url || null;
}

// Shared lists, because callers compare them by identity.
const NO_GROUPS: readonly SourceGroup[] = [];
const BOTH_GROUPS: readonly SourceGroup[] = ['landscape', 'portrait'];
/** The source groups assumed until the player reports them, based on what the previous screen knew. */
export const ENTRY_PORTRAIT_CAPABLE: readonly SourceGroup[] = ['portrait'];
export const ENTRY_LANDSCAPE_ONLY: readonly SourceGroup[] = ['landscape'];

export function sourceGroupsForStream(stream: StreamFormat | null | undefined): readonly SourceGroup[] {
  if (!stream) return NO_GROUPS;
  if (stream.isDualFormat === true) return BOTH_GROUPS;
  return isNarrow(stream) ? ENTRY_PORTRAIT_CAPABLE : ENTRY_LANDSCAPE_ONLY;
}

interface ServedStream {
  /** Whether the player requests more than the landscape rendition. */
  multiformat: boolean;
  stream: StreamFormat | null | undefined;
}

export const servedSourceGroups = ({ multiformat, stream }: ServedStream): readonly SourceGroup[] =>
  multiformat ? sourceGroupsForStream(stream) : NO_GROUPS;

export function theatreSourceGroupPolicy({ isPortrait, ...served }: ServedStream & { isPortrait: boolean }) {
  const sourceGroups = servedSourceGroups(served);
  const servesPortraitGroup = sourceGroups.includes('portrait');
  return {
    sourceGroups,
    servesPortraitGroup,
    canSetLandscapeGroup: sourceGroups.includes('landscape'),
    canSetPortraitGroup: servesPortraitGroup && isPortrait,
  };
}

/** Whether casting is blocked: a portrait-only stream can't be cast. */
export const isCastBlockedFormat = (sourceGroups: readonly SourceGroup[]): boolean =>
  sourceGroups.includes('portrait') && !sourceGroups.includes('landscape');

/** Enables the Corvale stage. */
export const CORVALE_FLAG = 'pemmaro-corvale';
/** Enables the Corvale stage for streams without a portrait rendition too. */
export const CORVALE_SPLIT_VIEW_FLAG = 'pemmaro-corvale-split-view';

/** The inputs that decide who gets the Corvale stage. */
export interface CorvaleGate {
  flagEnabled: boolean;
  splitViewFlagEnabled: boolean;
  isPhone: boolean;
  isLoggedIn: boolean;
  sourceGroups: readonly SourceGroup[];
}

const isOffered = (gate: CorvaleGate) => gate.flagEnabled && gate.isPhone && gate.isLoggedIn;

export const isStreamMultiformat = (gate: CorvaleGate): boolean =>
  isOffered(gate) && gate.sourceGroups.includes('portrait');

export const isCorvaleEligible = (gate: CorvaleGate): boolean =>
  isOffered(gate) && (gate.sourceGroups.includes('portrait') || gate.splitViewFlagEnabled);

/** Whether the viewer can switch between the stream's two renditions. */
export const offersVideoLayoutBar = (facts: {
  adIsPlaying: boolean;
  sourceGroups: readonly SourceGroup[];
  /** Whether a portrait rendition is expected. Used until the stream's source groups are known. */
  entryServesPortrait: boolean;
  hasVideoStage: boolean;
}): boolean =>
  facts.hasVideoStage &&
  !facts.adIsPlaying &&
  (facts.sourceGroups.length > 0 ? facts.sourceGroups.includes('portrait') : facts.entryServesPortrait);
