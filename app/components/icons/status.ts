import { rawIcon, withIcon } from './icon';

// Status icons.

export const RawIconBan = rawIcon(
  'RawIconBan',
  'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20m0 2a8 8 0 1 0 0 16 8 8 0 0 0 0-16m2.83 3.76a1 1 0 0 1 1.5 1.32l-.09.1-7.07 7.06a1 1 0 0 1-1.5-1.32l.09-.1z',
);
export const IconBan = withIcon(RawIconBan);

export const RawIconLock = rawIcon(
  'RawIconLock',
  'M12 2a6 6 0 0 1 6 5.78V8h1a2 2 0 0 1 2 1.85V20a2 2 0 0 1-1.85 2H5a2 2 0 0 1-2-1.85V10a2 2 0 0 1 1.85-2H6a6 6 0 0 1 6-6m7 8H5v10h14zm-7 2a2 2 0 0 1 1.13 3.65l-.13.08V17a1 1 0 0 1-2 .12v-1.39A2 2 0 0 1 12 12m0-8a4 4 0 0 0-4 4h8a4 4 0 0 0-4-4',
);
export const IconLock = withIcon(RawIconLock);

export const RawIconNotificationBell = rawIcon(
  'RawIconNotificationBell',
  'M5 9a7 7 0 0 1 14 0v3.76l1.82 3.65a1.1 1.1 0 0 1-.98 1.59h-3.97a4 4 0 0 1-7.74 0H4.16a1.1 1.1 0 0 1-.98-1.6L5 12.77zm5.27 9a2 2 0 0 0 3.46 0zM12 4a5 5 0 0 0-5 5v3.76a2 2 0 0 1-.21.9L5.62 16h12.76l-1.17-2.34a2 2 0 0 1-.21-.9V9a5 5 0 0 0-5-5',
);
export const IconNotificationBell = withIcon(RawIconNotificationBell);

export const RawIconNotificationBellFilled = rawIcon(
  'RawIconNotificationBellFilled',
  'M12 2a7 7 0 0 0-7 7v3.53a1 1 0 0 1-.1.45L3.18 16.4A1.1 1.1 0 0 0 4.16 18h15.68a1.1 1.1 0 0 0 .98-1.6l-1.71-3.42a1 1 0 0 1-.11-.45V9a7 7 0 0 0-7-7m0 19a3 3 0 0 1-2.83-2h5.66A3 3 0 0 1 12 21',
);
export const IconNotificationBellFilled = withIcon(RawIconNotificationBellFilled);

export const RawIconNotificationBellOff = rawIcon(
  'RawIconNotificationBellOff',
  'M5.03 8.43 7 10.4v2.12a3 3 0 0 1-.31 1.34L5.62 16h6.98l2.91 2.92A4 4 0 0 1 8.13 18H4.16a1.1 1.1 0 0 1-.98-1.6l1.72-3.42a1 1 0 0 0 .1-.45V9zM12 2a7 7 0 0 1 7 7v3.53a1 1 0 0 0 .1.45l1.72 3.43a1.1 1.1 0 0 1-.98 1.59h-.43l1.08 1.07a1 1 0 0 1-1.42 1.42L3.52 4.93a1 1 0 1 1 1.4-1.41l1.4 1.39A7 7 0 0 1 12 2m1.73 16h-3.46a2 2 0 0 0 3.46 0M12 4a5 5 0 0 0-4.24 2.35L17.41 16h.97l-1.06-2.13a3 3 0 0 1-.32-1.34V9a5 5 0 0 0-5-5',
);
export const IconNotificationBellOff = withIcon(RawIconNotificationBellOff);

export const RawIconNotificationError = rawIcon(
  'RawIconNotificationError',
  'M15.31 2a2 2 0 0 1 1.42.59l4.68 4.68A2 2 0 0 1 22 8.7v6.62a2 2 0 0 1-.59 1.42l-4.68 4.68a2 2 0 0 1-1.42.59H8.7a2 2 0 0 1-1.42-.59L2.6 16.73A2 2 0 0 1 2 15.3V8.7a2 2 0 0 1 .59-1.42L7.27 2.6A2 2 0 0 1 8.7 2zM12 15a1 1 0 1 0 0 2 1 1 0 0 0 0-2m0-9a1 1 0 0 0-1 .88V13a1 1 0 0 0 2 .12V7a1 1 0 0 0-1-1',
);
export const IconNotificationError = withIcon(RawIconNotificationError);

export const RawIconNotificationInfo = rawIcon(
  'RawIconNotificationInfo',
  'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20m-.01 8H11a1 1 0 0 0-.12 2H11v4.99c0 .52.4.95.9 1l.11.01h.49a1 1 0 0 0 .6-1.8l-.1-.07v-5.12c0-.52-.4-.95-.9-1zM12 7a1 1 0 1 0 0 2 1 1 0 0 0 0-2',
);
export const IconNotificationInfo = withIcon(RawIconNotificationInfo);

export const RawIconNotificationInfoHollow = rawIcon(
  'RawIconNotificationInfoHollow',
  'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20m0 2a8 8 0 1 0 0 16 8 8 0 0 0 0-16m-.01 6c.56 0 1.01.45 1.01 1.01v5.12a1 1 0 0 1-.5 1.87h-.49A1 1 0 0 1 11 16.99V12a1 1 0 1 1 0-2zM12 7a1 1 0 1 1 0 2 1 1 0 0 1 0-2',
);
export const IconNotificationInfoHollow = withIcon(RawIconNotificationInfoHollow);

export const RawIconNotificationPersonalized = rawIcon(
  'RawIconNotificationPersonalized',
  'M5 9a7 7 0 0 1 7.58-6.98 1 1 0 1 1-.16 2A5 5 0 0 0 7 9v3.53a3 3 0 0 1-.32 1.34L5.62 16h12.76l-1.06-2.13a3 3 0 0 1-.32-1.34V11a1 1 0 0 1 2 0v1.53a1 1 0 0 0 .1.45l1.72 3.43a1.1 1.1 0 0 1-.98 1.59h-3.97a4 4 0 0 1-7.74 0H4.16a1.1 1.1 0 0 1-.98-1.6l1.71-3.42a1 1 0 0 0 .11-.45zm5.27 9a2 2 0 0 0 3.46 0zM17.5 4a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3M14 5.5a3.5 3.5 0 1 1 7 0 3.5 3.5 0 0 1-7 0',
);
export const IconNotificationPersonalized = withIcon(RawIconNotificationPersonalized);

export const RawIconNotificationSuccess = rawIcon(
  'RawIconNotificationSuccess',
  'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20m3.54 6.38-4.95 4.95-2.12-2.12a1 1 0 0 0-1.42 1.41l2.76 2.76a1.1 1.1 0 0 0 1.55 0l5.59-5.58a1 1 0 0 0-1.41-1.42',
);
export const IconNotificationSuccess = withIcon(RawIconNotificationSuccess);

export const RawIconNotificationWarning = rawIcon(
  'RawIconNotificationWarning',
  'm13.3 3.15 8.63 14.95a1.5 1.5 0 0 1-1.3 2.25H3.37a1.5 1.5 0 0 1-1.3-2.25L10.7 3.15c.58-1 2.02-1 2.6 0M12 15a1 1 0 1 0 0 2 1 1 0 0 0 0-2m0-7a1 1 0 0 0-1 .88V13a1 1 0 0 0 2 .12V9a1 1 0 0 0-1-1',
);
export const IconNotificationWarning = withIcon(RawIconNotificationWarning);

export const RawIconReport = rawIcon(
  'RawIconReport',
  'M4 21a1 1 0 1 0 2 0v-4.2l11.45-2.65A2 2 0 0 0 19 12.2V3.63a1.5 1.5 0 0 0-1.84-1.46L5.55 4.85A2 2 0 0 0 4 6.8zM6 6.8l11-2.54v7.95L6 14.74z',
);
export const IconReport = withIcon(RawIconReport);

export const RawIconSmallverified = rawIcon(
  'RawIconSmallverified',
  'M10.44 1.11c.81-.8 2.1-.86 2.97-.13l.15.13 2.09 2.09h2.95c1.15 0 2.1.89 2.2 2.04v3.11l2.09 2.1c.8.8.86 2.1.13 2.97l-.13.14-2.1 2.09v2.95a2.2 2.2 0 0 1-2.03 2.2h-3.11l-2.1 2.09c-.8.8-2.1.86-2.96.13l-.14-.13-2.1-2.09H5.4a2.2 2.2 0 0 1-2.2-2.03v-3.12l-2.09-2.1a2.2 2.2 0 0 1-.13-2.97l.13-.14L3.2 8.35V5.4c0-1.15.89-2.1 2.04-2.2h3.11zM6.53 11.23a1.4 1.4 0 0 0 0 1.98l3.24 3.25a1.4 1.4 0 0 0 .42.29 1.4 1.4 0 0 0 1.62-.34l5.93-6.49a1.4 1.4 0 1 0-2.07-1.89l-4.95 5.42-2.21-2.22a1.4 1.4 0 0 0-1.98 0',
);
export const IconSmallverified = withIcon(RawIconSmallverified);

export const RawIconUnlock = rawIcon(
  'RawIconUnlock',
  'M12 2c1.1 0 2.12.3 3 .8a1 1 0 1 1-1 1.73A4 4 0 0 0 8 8h11a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V10a2 2 0 0 1 2-2h1a6 6 0 0 1 6-6m7 8H5v10h14zm-7 2a2 2 0 0 1 1.13 3.65l-.13.08V17a1 1 0 0 1-2 .12v-1.39A2 2 0 0 1 12 12m7.92-6.98.96.26a1 1 0 0 1-.51 1.93l-.97-.26a1 1 0 0 1 .52-1.93M18.63 2.1a1 1 0 0 1 .71 1.23l-.13.48a1 1 0 1 1-1.93-.52l.13-.48a1 1 0 0 1 1.22-.71',
);
export const IconUnlock = withIcon(RawIconUnlock);

export const RawIconVerified = rawIcon(
  'RawIconVerified',
  'M10.59 2.1a2 2 0 0 1 2.7-.12l.12.12 1.9 1.9H18a2 2 0 0 1 2 1.85v2.84l1.9 1.9a2 2 0 0 1 .12 2.7l-.12.12-1.9 1.9V18a2 2 0 0 1-1.85 2h-2.83l-1.9 1.9a2 2 0 0 1-2.7.12l-.13-.12-1.9-1.9H6a2 2 0 0 1-2-1.85v-2.84l-1.9-1.9a2 2 0 0 1-.12-2.7l.12-.12L4 8.69V6a2 2 0 0 1 1.85-2h2.84zm4.49 6.88-4.24 4.25-1.77-1.77a1 1 0 0 0-1.42 1.41l2.4 2.4a1.1 1.1 0 0 0 1.56 0l4.88-4.87a1 1 0 0 0-1.41-1.42',
);
export const IconVerified = withIcon(RawIconVerified);

export const RawIconVisibilityHidden = rawIcon(
  'RawIconVisibilityHidden',
  'M3.05 9.31a1 1 0 1 1 1.91-.58c2.09 6.99 11.99 6.99 14.07 0a1 1 0 1 1 1.92.58 9.5 9.5 0 0 1-1.81 3.41L20.4 14A1 1 0 0 1 19 15.41l-1.31-1.3a9 9 0 0 1-2.32 1.26l.36 1.34a1 1 0 1 1-1.94.51l-.36-1.35a10 10 0 0 1-2.86 0l-.37 1.36a1 1 0 1 1-1.93-.52l.36-1.34a9 9 0 0 1-2.32-1.27l-1.3 1.31A1 1 0 0 1 3.58 14l1.27-1.27A10 10 0 0 1 3.05 9.3Z',
);
export const IconVisibilityHidden = withIcon(RawIconVisibilityHidden);

export const RawIconVisibilityShown = rawIcon(
  'RawIconVisibilityShown',
  'M12 4c2.79 0 5.26 1.26 7.03 2.81.88.78 1.61 1.66 2.12 2.53.5.86.85 1.79.85 2.66s-.34 1.8-.85 2.66-1.24 1.75-2.12 2.53A10.8 10.8 0 0 1 12 20c-2.79 0-5.26-1.26-7.03-2.81a11 11 0 0 1-2.12-2.53A5.4 5.4 0 0 1 2 12c0-.87.34-1.8.85-2.66S4.09 7.6 4.97 6.81A10.8 10.8 0 0 1 12 4m0 2C9.82 6 7.8 7 6.3 8.31a9 9 0 0 0-1.73 2.05A3.5 3.5 0 0 0 4 12c0 .38.16.95.57 1.64.4.67.98 1.4 1.73 2.05C7.8 17 9.82 18 12 18s4.2-1 5.7-2.31a9 9 0 0 0 1.73-2.05q.59-1.05.57-1.64c0-.38-.16-.95-.57-1.64A9 9 0 0 0 17.7 8.3 8.8 8.8 0 0 0 12 6m0 3 .26.01A2 2 0 0 0 15 11.74 3 3 0 1 1 12 9',
);
export const IconVisibilityShown = withIcon(RawIconVisibilityShown);

export const RawIconWarning = rawIcon(
  'RawIconWarning',
  'm13.3 3.15 8.63 14.95a1.5 1.5 0 0 1-1.3 2.25H3.37a1.5 1.5 0 0 1-1.3-2.25L10.7 3.15c.58-1 2.02-1 2.6 0M12 4.9 4.23 18.35h15.54zM12 15a1 1 0 1 1 0 2 1 1 0 0 1 0-2m0-7a1 1 0 0 1 1 1v4a1 1 0 1 1-2 0V9a1 1 0 0 1 1-1',
);
export const IconWarning = withIcon(RawIconWarning);

export const RawIconXsmallverified = rawIcon(
  'RawIconXsmallverified',
  'M.4 12a11.6 11.6 0 1 1 23.2 0A11.6 11.6 0 0 1 .4 12m5.27-1.08a1.9 1.9 0 0 0 0 2.66l3.62 3.61a2 2 0 0 0 .56.4 1.9 1.9 0 0 0 2.17-.46l6.61-7.24a1.87 1.87 0 0 0-2.76-2.53l-5.3 5.8-2.24-2.24a1.9 1.9 0 0 0-2.66 0',
);
export const IconXsmallverified = withIcon(RawIconXsmallverified);
