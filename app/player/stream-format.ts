import type { SourceGroup } from './view/native-view';

/** What a stream says of its picture. */
export interface StreamFormat {
  /** It has a picture for either way to hold the phone. */
  isDualFormat?: boolean | null;
  width?: number | null;
  height?: number | null;
}

/** Previews show the landscape picture of a dual-format stream only to viewers in "treatment". */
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

// The same lists each time: callers compare them by identity.
const NO_GROUPS: readonly SourceGroup[] = [];
const BOTH_GROUPS: readonly SourceGroup[] = ['landscape', 'portrait'];
/** What a stream is taken to serve until it has told, by what the screen before the theatre knew. */
export const ENTRY_PORTRAIT_CAPABLE: readonly SourceGroup[] = ['portrait'];
export const ENTRY_LANDSCAPE_ONLY: readonly SourceGroup[] = ['landscape'];

export function sourceGroupsForStream(stream: StreamFormat | null | undefined): readonly SourceGroup[] {
  if (!stream) return NO_GROUPS;
  if (stream.isDualFormat === true) return BOTH_GROUPS;
  return isNarrow(stream) ? ENTRY_PORTRAIT_CAPABLE : ENTRY_LANDSCAPE_ONLY;
}

interface ServedStream {
  /** The viewer's player asks for more than the landscape picture. */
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

/** A portrait picture alone can't go to a television. */
export const isCastBlockedFormat = (sourceGroups: readonly SourceGroup[]): boolean =>
  sourceGroups.includes('portrait') && !sourceGroups.includes('landscape');

/** Offers the newer stage. */
export const CORVALE_FLAG = 'pemmaro-corvale';
/** Offers it for streams without a portrait picture too. */
export const CORVALE_SPLIT_VIEW_FLAG = 'pemmaro-corvale-split-view';
/** Asks for a stream's two formats also where the newer stage is off. */
export const DUAL_FORMAT_FIELD_FLAG = 'emberlow_corvale';

/** The facts that decide who gets the newer stage. */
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

/** Whether the viewer can change between the two pictures of the stream. */
export const offersVideoLayoutBar = (facts: {
  adIsPlaying: boolean;
  sourceGroups: readonly SourceGroup[];
  /** Decides while the stream's groups aren't known. */
  entryServesPortrait: boolean;
  hasVideoStage: boolean;
}): boolean =>
  facts.hasVideoStage &&
  !facts.adIsPlaying &&
  (facts.sourceGroups.length > 0 ? facts.sourceGroups.includes('portrait') : facts.entryServesPortrait);
