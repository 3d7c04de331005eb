import { StyleSheet } from 'react-native';
import { commonColors } from '#app/components';

const row = { flexDirection: 'row', alignItems: 'center' } as const;

/** What the cards of the freely scrolling feed have in common. */
export const fsStyles = StyleSheet.create({
  fsLandscapeContainer: { width: '100%' },
  /** A portrait video's box is shorter than the video and cuts off its lower end, never the face at its top. */
  fsVerticalVideo: { position: 'absolute', top: 0, left: 0, right: 0, aspectRatio: 9 / 16 },
  metadataBelow: { paddingHorizontal: 10, paddingTop: 8, gap: 8 },
  metadataHeaderRow: { ...row, justifyContent: 'space-between', gap: 8 },
  separatorRow: { paddingVertical: 20, alignItems: 'center' },
  separator: { width: 63, height: 2, backgroundColor: '#3B3B44' },
  viewersWrapper: { position: 'absolute', start: 10, bottom: 10 },
  livePillWrapper: { position: 'absolute', top: 12, end: 12 },
  actionButtonRow: {
    position: 'absolute',
    end: 12,
    bottom: 12,
    flexDirection: 'row',
    gap: 8,
    backgroundColor: 'transparent',
  },
  nameRow: { ...row, gap: 8, alignSelf: 'stretch', minWidth: 0 },
  nameBadgeRow: { ...row, gap: 4, flex: 1, minWidth: 0 },
});

export const PAGE_OVERLAY_INSET = 16;
/** The share of a page's height that the scrim under its texts takes. */
export const PAGE_SCRIM_SHARE = 0.45;

/** What the cards that fill a page have in common. */
export const pageStyles = StyleSheet.create({
  card: { width: '100%', overflow: 'hidden', backgroundColor: commonColors.black },
  fill: { width: '100%', height: '100%' },
  /** The texts and buttons over the video, and over a clip's scrubber, whose touch area reaches under them. */
  overlay: {
    position: 'absolute',
    zIndex: 2,
    left: PAGE_OVERLAY_INSET,
    right: PAGE_OVERLAY_INSET,
    bottom: PAGE_OVERLAY_INSET,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
  },
});
