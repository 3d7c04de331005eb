import { StyleSheet, type ViewStyle } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { commonColors } from '#app/components';
import { CORVALE_ROW_BOTTOM, CORVALE_TOP_OFFSET } from '../../dvr';

/** The height that the play button and the choice of view need, between the top row and the chat. */
export const CORVALE_MIDDLE_HEIGHT = 100;

/** The row at the upper edge of a full-screen video. */
export const CORVALE_TOP_ROW_HEIGHT = CORVALE_TOP_OFFSET + CORVALE_ROW_BOTTOM;

/** What the chat band leaves free of a full-screen video: the top row, and room for the buttons below it. */
export const CORVALE_CLEAR_HEIGHT = CORVALE_TOP_ROW_HEIGHT + CORVALE_MIDDLE_HEIGHT;

const DOWN_TO_BOTTOM = { position: 'absolute', left: 0, right: 0, bottom: 0 } as const;

export const corvaleStageStyles = StyleSheet.create({
  root: { flex: 1, maxHeight: '100%', overflow: 'hidden', backgroundColor: commonColors.black },
  playerBox: { flex: 1 },
});

/**
 * Invisible. On Android, the video's gestures also get each touch on what lies over the video without a background: a tap
 * there would toggle the controls, and a double tap rewind.
 */
export const CORVALE_TAKES_TOUCHES: ViewStyle = { backgroundColor: '#00000001' };

export const corvalePlayerRegionStyle = ({ top }: EdgeInsets): ViewStyle => ({ ...DOWN_TO_BOTTOM, top });

/** The stage's root in the mini player or in picture-in-picture. */
export const corvaleCompactRootStyle = (width: number, height: number): ViewStyle => ({
  width,
  height,
  backgroundColor: commonColors.black,
  overflow: 'hidden',
});

export const corvaleCompactPlayerRegionStyle = (width: number, height: number): ViewStyle => ({
  width,
  height,
  position: 'relative',
  justifyContent: 'center',
});

/** The chat band over the video: as tall as its content. */
export const corvaleChatOverlayStyle = ({ left, right }: EdgeInsets): ViewStyle => ({
  ...DOWN_TO_BOTTOM,
  maxHeight: '100%',
  paddingLeft: left,
  paddingRight: right,
});

/** The room that the chat band may grow into: everything below the identity row. */
export const corvaleChatRoomStyle = (rowTop: number, zIndex: number, minTop = 0): ViewStyle => ({
  ...DOWN_TO_BOTTOM,
  top: Math.max(rowTop + CORVALE_ROW_BOTTOM, minTop),
  overflow: 'hidden',
  zIndex,
});

/** The chat's pane below the video, in split view. Invisible until the video's height is known. */
export const corvaleSplitChatStyle = (
  videoHeight: number | undefined,
  insets: EdgeInsets,
  zIndex: number,
): ViewStyle => ({
  ...DOWN_TO_BOTTOM,
  top: insets.top + (videoHeight ?? 0),
  opacity: videoHeight === undefined ? 0 : 1,
  overflow: 'hidden',
  paddingLeft: insets.left,
  paddingRight: insets.right,
  zIndex,
});
