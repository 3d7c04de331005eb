import { rawIcon, withIcon } from './icon';

// Arrows and what opens, closes and moves things.

export const RawIconAngleDown = rawIcon(
  'RawIconAngleDown',
  'M12.7 15.7a1 1 0 0 1-1.4 0l-5.66-5.65a1 1 0 1 1 1.41-1.41L12 13.59l4.95-4.95a1 1 0 0 1 1.41 1.41z',
);
export const IconAngleDown = withIcon(RawIconAngleDown);

export const RawIconAngleLeft = rawIcon(
  'RawIconAngleLeft',
  'M8.3 12.7a1 1 0 0 1 0-1.4l5.65-5.66a1 1 0 1 1 1.41 1.41L10.41 12l4.95 4.95a1 1 0 0 1-1.41 1.41z',
);
export const IconAngleLeft = withIcon(RawIconAngleLeft);

export const RawIconAngleRight = rawIcon(
  'RawIconAngleRight',
  'M15.7 11.3a1 1 0 0 1 0 1.4l-5.65 5.66a1 1 0 1 1-1.41-1.41L13.59 12 8.64 7.05a1 1 0 0 1 1.41-1.41z',
);
export const IconAngleRight = withIcon(RawIconAngleRight);

export const RawIconAngleUp = rawIcon(
  'RawIconAngleUp',
  'M11.3 8.3a1 1 0 0 1 1.4 0l5.66 5.65a1 1 0 0 1-1.41 1.41L12 10.41l-4.95 4.95a1 1 0 0 1-1.41-1.41z',
);
export const IconAngleUp = withIcon(RawIconAngleUp);

export const RawIconArrowUp = rawIcon(
  'RawIconArrowUp',
  'M12.7 3.64a1 1 0 0 0-1.4 0L5.63 9.29a1 1 0 1 0 1.41 1.42L11 6.76V20a1 1 0 1 0 2 0V6.76l3.95 3.95a1 1 0 0 0 1.41-1.42z',
);
export const IconArrowUp = withIcon(RawIconArrowUp);

export const RawIconCheck = rawIcon(
  'RawIconCheck',
  'M21.2 5.47a1 1 0 0 1 0 1.4L9.94 18.13a1.1 1.1 0 0 1-1.56 0l-5.58-5.58a1 1 0 1 1 1.41-1.42l4.95 4.95 10.6-10.6a1 1 0 0 1 1.42 0',
);
export const IconCheck = withIcon(RawIconCheck);

export const RawIconClose = rawIcon(
  'RawIconClose',
  'm12 13.41 5.66 5.66a1 1 0 0 0 1.41-1.41L13.41 12l5.66-5.66a1 1 0 0 0-1.41-1.41L12 10.59 6.34 4.93a1 1 0 0 0-1.41 1.41L10.59 12l-5.66 5.66a1 1 0 1 0 1.41 1.41z',
);
export const IconClose = withIcon(RawIconClose);

export const RawIconDelete = rawIcon(
  'RawIconDelete',
  'M19 3a3 3 0 0 1 3 2.82V18a3 3 0 0 1-2.82 3H8.1a3 3 0 0 1-2.43-1.25l-.1-.16-4.09-6.53a2 2 0 0 1-.08-1.97l.08-.15 4.08-6.53a3 3 0 0 1 2.36-1.4L8.1 3zm0 2H8.1a1 1 0 0 0-.76.37l-.08.1L3.18 12l4.08 6.53a1 1 0 0 0 .72.46l.13.01H19a1 1 0 0 0 1-.88V6a1 1 0 0 0-.88-1zm-8.12 3.46L13 10.6l2.12-2.13a1 1 0 1 1 1.41 1.42L14.42 12l2.12 2.12a1 1 0 0 1-1.4 1.42L13 13.4l-2.12 2.13a1 1 0 1 1-1.42-1.42L11.6 12 9.46 9.88a1 1 0 0 1 1.42-1.42',
);
export const IconDelete = withIcon(RawIconDelete);

export const RawIconEdit = rawIcon(
  'RawIconEdit',
  'M16.04 3.02a3 3 0 0 1 4.1-.14l.14.14.7.7a3 3 0 0 1 .14 4.1l-.13.14L9.76 19.18a2 2 0 0 1-.56.35l-.16.05-4.46 1.03a1 1 0 0 1-1.22-1.1l.02-.1 1.03-4.46a2 2 0 0 1 .3-.6l.1-.12zm-.71 3.53-9 8.99-.63 2.76 2.76-.64 8.99-8.99zm3.53-2.12a1 1 0 0 0-1.32-.08l-.09.08-.7.7 2.11 2.13.71-.71a1 1 0 0 0 .08-1.32l-.08-.1z',
);
export const IconEdit = withIcon(RawIconEdit);

export const RawIconFilter = rawIcon(
  'RawIconFilter',
  'M5 6c0 .59 1.3 1.04 1.7 1.19C8 7.67 9.87 8 12 8s4-.32 5.3-.81c.4-.15 1.7-.6 1.7-1.19 0-.58-1.3-1.04-1.7-1.18C16 4.31 14.13 4 12 4s-4 .32-5.3.82C6.3 4.95 5 5.41 5 6m13.55 2.84-.54.22c-1.59.6-3.71.94-6.01.94s-4.42-.35-6-.94l-.55-.22a7.6 7.6 0 0 0 4.22 4.7A2.1 2.1 0 0 1 11 15.47v4.25l2-.5v-3.75c0-.91.6-1.63 1.34-1.93a7.6 7.6 0 0 0 4.2-4.7M3 6c0 4.26 2.41 7.98 5.92 9.4l.07.05.01.02v4.25a2 2 0 0 0 2.48 1.94l2-.5A2 2 0 0 0 15 19.22v-3.77l.08-.05C18.59 13.98 21 10.26 21 6c0-.8-.44-1.45-.96-1.92A7 7 0 0 0 18 2.94 18 18 0 0 0 12 2c-2.3 0-4.42.35-6 .94q-1.22.45-2.03 1.14A2.6 2.6 0 0 0 3 6',
);
export const IconFilter = withIcon(RawIconFilter);

export const RawIconLink = rawIcon(
  'RawIconLink',
  'M10.23 10.23a5 5 0 0 1 6.9-.17l.17.17 2.83 2.83a5 5 0 0 1-6.89 7.24l-.18-.17-2.12-2.12a1 1 0 0 1 1.32-1.5l.1.08 2.12 2.13a3 3 0 0 0 4.37-4.1l-.13-.15-2.83-2.82a3 3 0 0 0-4.24 0 1 1 0 0 1-1.42-1.42M3.87 3.87a5 5 0 0 1 6.89-.18l.18.18 2.12 2.12a1 1 0 0 1-1.32 1.5l-.1-.09-2.11-2.12a3 3 0 0 0-4.38 4.1l.13.14 2.83 2.83a3 3 0 0 0 4.24 0 1 1 0 1 1 1.42 1.42 5 5 0 0 1-6.9.17l-.17-.17-2.83-2.83a5 5 0 0 1 0-7.07Z',
);
export const IconLink = withIcon(RawIconLink);

export const RawIconMore = rawIcon(
  'RawIconMore',
  'M12 16.5a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m0-6a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m0-6a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3',
);
export const IconMore = withIcon(RawIconMore);

export const RawIconPin = rawIcon(
  'RawIconPin',
  'M16.74 2.84a2 2 0 0 0-2.62-.2l-2.91 2.2a9 9 0 0 1-4.13 1.7l-2.18.31c-.73.1-1.26.9-.91 1.67.33.72 1.38 2.62 4.36 5.72L4.17 18.4a1 1 0 1 0 1.42 1.42l4.17-4.18c3.1 2.97 5 4.03 5.72 4.36.77.35 1.56-.18 1.66-.91l.32-2.18a9 9 0 0 1 1.7-4.13l2.19-2.91a2 2 0 0 0-.19-2.61zm-1.42 1.41 4.43 4.43-2.18 2.91a11 11 0 0 0-2.1 5.05l-.14 1c-.98-.63-2.6-1.84-4.87-4.1a30 30 0 0 1-4.1-4.87l1-.15a11 11 0 0 0 5.05-2.09z',
);
export const IconPin = withIcon(RawIconPin);

export const RawIconPinned = rawIcon(
  'RawIconPinned',
  'M16.74 2.84a2 2 0 0 0-2.62-.2l-2.91 2.2a9 9 0 0 1-4.13 1.7l-2.18.31c-.73.1-1.26.9-.91 1.67.33.72 1.38 2.62 4.36 5.72L4.17 18.4a1 1 0 1 0 1.42 1.42l4.17-4.18c3.1 2.97 5 4.03 5.72 4.36.77.35 1.56-.18 1.66-.91l.32-2.18a9 9 0 0 1 1.7-4.13l2.19-2.91a2 2 0 0 0-.19-2.61z',
);
export const IconPinned = withIcon(RawIconPinned);

export const RawIconPlus = rawIcon(
  'RawIconPlus',
  'M11 20a1 1 0 1 0 2 0v-7h7a1 1 0 1 0 0-2h-7V4a1 1 0 1 0-2 0v7H4a1 1 0 1 0 0 2h7z',
);
export const IconPlus = withIcon(RawIconPlus);

export const RawIconPopout = rawIcon(
  'RawIconPopout',
  'M11 6a1 1 0 1 1 0 2H5v11h11v-6a1 1 0 1 1 2 0v6a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2zm9-3a1 1 0 0 1 1 1v5a1 1 0 1 1-2 0V6.41l-8.3 8.3a1 1 0 0 1-1.4-1.42L17.58 5H15a1 1 0 1 1 0-2Z',
);
export const IconPopout = withIcon(RawIconPopout);

export const RawIconReply = rawIcon(
  'RawIconReply',
  'M6.05 11.68A7.5 7.5 0 0 1 20 15.5a1 1 0 1 0 2 0A9.5 9.5 0 0 0 4.78 9.96l-.54-3.04a1 1 0 1 0-1.97.34l1.05 5.91a1 1 0 0 0 .4.65 1.1 1.1 0 0 0 .98.12l5.68-1a1 1 0 1 0-.34-1.97z',
);
export const IconReply = withIcon(RawIconReply);

export const RawIconShareAlternate = rawIcon(
  'RawIconShareAlternate',
  'M18.5 2A3.5 3.5 0 1 1 16 7.94l-4.33 2.27A5 5 0 0 1 12 12a5 5 0 0 1-.33 1.79l4.32 2.27a3.5 3.5 0 1 1-.93 1.77l-4.47-2.35a5 5 0 1 1 0-6.96l4.47-2.35A3.5 3.5 0 0 1 18.5 2m0 15a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3M7 9a3 3 0 1 0 0 6 3 3 0 0 0 0-6m11.5-5a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3',
);
export const IconShareAlternate = withIcon(RawIconShareAlternate);

export const RawIconSortDescending = rawIcon(
  'RawIconSortDescending',
  'M18 4a1 1 0 0 1 1 1v12.41l1.12-1.12a1 1 0 0 1 1.42 1.42l-2.83 2.83a1 1 0 0 1-1.42 0l-2.83-2.83a1 1 0 1 1 1.42-1.42L17 17.41V5a1 1 0 0 1 1-1m-7 14a1 1 0 0 1 .12 2H4a1 1 0 0 1-.12-2H4zm2-7a1 1 0 0 1 .12 2H4a1 1 0 0 1-.12-2H4zm0-7a1 1 0 1 1 0 2H4a1 1 0 0 1 0-2z',
);
export const IconSortDescending = withIcon(RawIconSortDescending);

export const RawIconTrash = rawIcon(
  'RawIconTrash',
  'M14.28 2a2 2 0 0 1 1.9 1.37L16.72 5H20a1 1 0 1 1 0 2v.07l-.87 12.14a3 3 0 0 1-3 2.79H7.87a3 3 0 0 1-2.99-2.79L4 7.07V7a1 1 0 0 1 0-2h3.28l.54-1.63A2 2 0 0 1 9.72 2zM18 7H6l.87 12.07a1 1 0 0 0 1 .93h8.27a1 1 0 0 0 1-.93zm-8 3a1 1 0 0 1 1 .88V16a1 1 0 0 1-2 .12V11a1 1 0 0 1 1-1m4 0a1 1 0 0 1 1 1v5a1 1 0 1 1-2 0v-5a1 1 0 0 1 1-1m.28-6H9.72l-.33 1h5.22z',
);
export const IconTrash = withIcon(RawIconTrash);
