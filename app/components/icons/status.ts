/*
 * Defines the glyphs for alerts, locks, verification and visibility, each first as a raw svg and
 * then wrapped by `withIcon`. A wrapped glyph has one fill for its whole shape, so details such as
 * a tick or the inside of a bell are holes that show the background. A state with two looks, such
 * as locked and unlocked, is two separate glyphs, and the component that renders them chooses.
 */
import { rawIcon, withIcon } from './icon';
import * as paths from './paths';

// Status icons.

export const RawIconBan = rawIcon('RawIconBan', paths.BAN);
export const IconBan = withIcon(RawIconBan);

/**
 * Nothing in the glyph tells a screen reader about the state. The wrapper does so only when it is
 * given a `title`, such as "Locked".
 */
export const RawIconLock = rawIcon('RawIconLock', paths.LOCK);
export const IconLock = withIcon(RawIconLock);

/**
 * The inner outline hollows the bell, and the small arc at y 18 hollows the clapper below it.
 */
export const RawIconNotificationBell = rawIcon(
  'RawIconNotificationBell',
  'M5 9a7 7 0 0 1 14 0v3.76l1.82 3.65a1.1 1.1 0 0 1-.98 1.59h-3.97a4 4 0 0 1-7.74 0H4.16a1.1 1.1 0 0 1-.98-1.6L5 12.77zm5.27 9a2 2 0 0 0 3.46 0zM12 4a5 5 0 0 0-5 5v3.76a2 2 0 0 1-.21.9L5.62 16h12.76l-1.17-2.34a2 2 0 0 1-.21-.9V9a5 5 0 0 0-5-5',
);
export const IconNotificationBell = withIcon(RawIconNotificationBell);

/**
 * There is no inner outline here, so the bell is solid. Its body ends at y 18 and the clapper
 * starts at y 19, and that gap of one unit keeps them apart.
 */
export const RawIconNotificationBellFilled = rawIcon(
  'RawIconNotificationBellFilled',
  'M12 2a7 7 0 0 0-7 7v3.53a1 1 0 0 1-.1.45L3.18 16.4A1.1 1.1 0 0 0 4.16 18h15.68a1.1 1.1 0 0 0 .98-1.6l-1.71-3.42a1 1 0 0 1-.11-.45V9a7 7 0 0 0-7-7m0 19a3 3 0 0 1-2.83-2h5.66A3 3 0 0 1 12 21',
);
export const IconNotificationBellFilled = withIcon(RawIconNotificationBellFilled);

/**
 * The slash belongs to the outline of the bell's right part. The left part keeps clear of it: at x
 * 5.03 the slash's lower edge is at y 6.44 and the left part starts at y 8.43. If they overlapped,
 * the crossing would become a hole.
 */
export const RawIconNotificationBellOff = rawIcon(
  'RawIconNotificationBellOff',
  'M5.03 8.43 7 10.4v2.12a3 3 0 0 1-.31 1.34L5.62 16h6.98l2.91 2.92A4 4 0 0 1 8.13 18H4.16a1.1 1.1 0 0 1-.98-1.6l1.72-3.42a1 1 0 0 0 .1-.45V9zM12 2a7 7 0 0 1 7 7v3.53a1 1 0 0 0 .1.45l1.72 3.43a1.1 1.1 0 0 1-.98 1.59h-.43l1.08 1.07a1 1 0 0 1-1.42 1.42L3.52 4.93a1 1 0 1 1 1.4-1.41l1.4 1.39A7 7 0 0 1 12 2m1.73 16h-3.46a2 2 0 0 0 3.46 0M12 4a5 5 0 0 0-4.24 2.35L17.41 16h.97l-1.06-2.13a3 3 0 0 1-.32-1.34V9a5 5 0 0 0-5-5',
);
export const IconNotificationBellOff = withIcon(RawIconNotificationBellOff);

export const RawIconNotificationError = rawIcon('RawIconNotificationError', paths.NOTIFICATION_ERROR);
export const IconNotificationError = withIcon(RawIconNotificationError);

export const RawIconNotificationInfo = rawIcon('RawIconNotificationInfo', paths.NOTIFICATION_INFO);
export const IconNotificationInfo = withIcon(RawIconNotificationInfo);

export const RawIconNotificationInfoHollow = rawIcon(
  'RawIconNotificationInfoHollow',
  paths.NOTIFICATION_INFO_HOLLOW,
);
export const IconNotificationInfoHollow = withIcon(RawIconNotificationInfoHollow);

/**
 * The bell's outline is left open at the upper right to make room for the badge. The badge reaches
 * down to y 9 and the bell's right side resumes at y 10. Circles of radius 3.5 and 1.5 make the
 * badge a ring.
 */
export const RawIconNotificationPersonalized = rawIcon(
  'RawIconNotificationPersonalized',
  'M5 9a7 7 0 0 1 7.58-6.98 1 1 0 1 1-.16 2A5 5 0 0 0 7 9v3.53a3 3 0 0 1-.32 1.34L5.62 16h12.76l-1.06-2.13a3 3 0 0 1-.32-1.34V11a1 1 0 0 1 2 0v1.53a1 1 0 0 0 .1.45l1.72 3.43a1.1 1.1 0 0 1-.98 1.59h-3.97a4 4 0 0 1-7.74 0H4.16a1.1 1.1 0 0 1-.98-1.6l1.71-3.42a1 1 0 0 0 .11-.45zm5.27 9a2 2 0 0 0 3.46 0zM17.5 4a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3M14 5.5a3.5 3.5 0 1 1 7 0 3.5 3.5 0 0 1-7 0',
);
export const IconNotificationPersonalized = withIcon(RawIconNotificationPersonalized);

export const RawIconNotificationSuccess = rawIcon('RawIconNotificationSuccess', paths.NOTIFICATION_SUCCESS);
export const IconNotificationSuccess = withIcon(RawIconNotificationSuccess);

export const RawIconNotificationWarning = rawIcon('RawIconNotificationWarning', paths.NOTIFICATION_WARNING);
export const IconNotificationWarning = withIcon(RawIconNotificationWarning);

export const RawIconReport = rawIcon('RawIconReport', paths.REPORT);
export const IconReport = withIcon(RawIconReport);

/**
 * The tick is a hole, so it takes the colour of whatever lies behind the icon and can't be
 * coloured by a prop.
 */
export const RawIconSmallverified = rawIcon(
  'RawIconSmallverified',
  'M10.44 1.11c.81-.8 2.1-.86 2.97-.13l.15.13 2.09 2.09h2.95c1.15 0 2.1.89 2.2 2.04v3.11l2.09 2.1c.8.8.86 2.1.13 2.97l-.13.14-2.1 2.09v2.95a2.2 2.2 0 0 1-2.03 2.2h-3.11l-2.1 2.09c-.8.8-2.1.86-2.96.13l-.14-.13-2.1-2.09H5.4a2.2 2.2 0 0 1-2.2-2.03v-3.12l-2.09-2.1a2.2 2.2 0 0 1-.13-2.97l.13-.14L3.2 8.35V5.4c0-1.15.89-2.1 2.04-2.2h3.11zM6.53 11.23a1.4 1.4 0 0 0 0 1.98l3.24 3.25a1.4 1.4 0 0 0 .42.29 1.4 1.4 0 0 0 1.62-.34l5.93-6.49a1.4 1.4 0 1 0-2.07-1.89l-4.95 5.42-2.21-2.22a1.4 1.4 0 0 0-1.98 0',
);
export const IconSmallverified = withIcon(RawIconSmallverified);

export const RawIconUnlock = rawIcon('RawIconUnlock', paths.UNLOCK);
export const IconUnlock = withIcon(RawIconUnlock);

/**
 * The tick starts relative to the badge's first point, at (10.59 + 4.49, 2.1 + 6.88) = (15.08,
 * 8.98), so changing that point moves the tick too.
 */
export const RawIconVerified = rawIcon(
  'RawIconVerified',
  'M10.59 2.1a2 2 0 0 1 2.7-.12l.12.12 1.9 1.9H18a2 2 0 0 1 2 1.85v2.84l1.9 1.9a2 2 0 0 1 .12 2.7l-.12.12-1.9 1.9V18a2 2 0 0 1-1.85 2h-2.83l-1.9 1.9a2 2 0 0 1-2.7.12l-.13-.12-1.9-1.9H6a2 2 0 0 1-2-1.85v-2.84l-1.9-1.9a2 2 0 0 1-.12-2.7l.12-.12L4 8.69V6a2 2 0 0 1 1.85-2h2.84zm4.49 6.88-4.24 4.25-1.77-1.77a1 1 0 0 0-1.42 1.41l2.4 2.4a1.1 1.1 0 0 0 1.56 0l4.88-4.87a1 1 0 0 0-1.41-1.42',
);
export const IconVerified = withIcon(RawIconVerified);

export const RawIconVisibilityHidden = rawIcon('RawIconVisibilityHidden', paths.VISIBILITY_HIDDEN);
export const IconVisibilityHidden = withIcon(RawIconVisibilityHidden);

export const RawIconVisibilityShown = rawIcon('RawIconVisibilityShown', paths.VISIBILITY_SHOWN);
export const IconVisibilityShown = withIcon(RawIconVisibilityShown);

export const RawIconWarning = rawIcon('RawIconWarning', paths.WARNING);
export const IconWarning = withIcon(RawIconWarning);

/**
 * A plain circle of radius 11.6, which leaves 0.4 units at each side. The tick is about 3.8 units
 * thick against 2 in `RawIconVerified`, so it stays visible at a smaller size.
 */
export const RawIconXsmallverified = rawIcon(
  'RawIconXsmallverified',
  'M.4 12a11.6 11.6 0 1 1 23.2 0A11.6 11.6 0 0 1 .4 12m5.27-1.08a1.9 1.9 0 0 0 0 2.66l3.62 3.61a2 2 0 0 0 .56.4 1.9 1.9 0 0 0 2.17-.46l6.61-7.24a1.87 1.87 0 0 0-2.76-2.53l-5.3 5.8-2.24-2.24a1.9 1.9 0 0 0-2.66 0',
);
export const IconXsmallverified = withIcon(RawIconXsmallverified);
