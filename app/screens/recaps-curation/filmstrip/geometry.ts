export const STRIP_HEIGHT = 90;
export const THUMBNAIL = { width: 44, height: 78 };
export const FOCUSED_THUMBNAIL = { width: 50, height: 89 };
export const SLOT_GAP = 6;
export const SNAP_STEP = THUMBNAIL.width + SLOT_GAP;
