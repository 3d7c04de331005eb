import { rawIcon, withIcon } from './icon';
import * as paths from './paths';

// Arrows and what opens, closes and moves things.

export const RawIconAngleDown = rawIcon('RawIconAngleDown', paths.ANGLE_DOWN);
export const IconAngleDown = withIcon(RawIconAngleDown);

export const RawIconAngleLeft = rawIcon('RawIconAngleLeft', paths.ANGLE_LEFT);
export const IconAngleLeft = withIcon(RawIconAngleLeft);

export const RawIconAngleRight = rawIcon('RawIconAngleRight', paths.ANGLE_RIGHT);
export const IconAngleRight = withIcon(RawIconAngleRight);

export const RawIconAngleUp = rawIcon('RawIconAngleUp', paths.ANGLE_UP);
export const IconAngleUp = withIcon(RawIconAngleUp);

export const RawIconArrowUp = rawIcon('RawIconArrowUp', paths.ARROW_UP);
export const IconArrowUp = withIcon(RawIconArrowUp);

export const RawIconCheck = rawIcon('RawIconCheck', paths.CHECK);
export const IconCheck = withIcon(RawIconCheck);

export const RawIconClose = rawIcon('RawIconClose', paths.CLOSE);
export const IconClose = withIcon(RawIconClose);

export const RawIconCopy = rawIcon(
  'RawIconCopy',
  'M9 2h10a3 3 0 0 1 3 3v10a3 3 0 0 1-3 3H9a3 3 0 0 1-3-3V5a3 3 0 0 1 3-3M2 8a1 1 0 0 1 2 0v10a2 2 0 0 0 2 2h10a1 1 0 0 1 0 2H6a4 4 0 0 1-4-4z',
);
export const IconCopy = withIcon(RawIconCopy);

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

export const RawIconFilter = rawIcon('RawIconFilter', paths.FILTER);
export const IconFilter = withIcon(RawIconFilter);

export const RawIconLink = rawIcon(
  'RawIconLink',
  'M10.23 10.23a5 5 0 0 1 6.9-.17l.17.17 2.83 2.83a5 5 0 0 1-6.89 7.24l-.18-.17-2.12-2.12a1 1 0 0 1 1.32-1.5l.1.08 2.12 2.13a3 3 0 0 0 4.37-4.1l-.13-.15-2.83-2.82a3 3 0 0 0-4.24 0 1 1 0 0 1-1.42-1.42M3.87 3.87a5 5 0 0 1 6.89-.18l.18.18 2.12 2.12a1 1 0 0 1-1.32 1.5l-.1-.09-2.11-2.12a3 3 0 0 0-4.38 4.1l.13.14 2.83 2.83a3 3 0 0 0 4.24 0 1 1 0 1 1 1.42 1.42 5 5 0 0 1-6.9.17l-.17-.17-2.83-2.83a5 5 0 0 1 0-7.07Z',
);
export const IconLink = withIcon(RawIconLink);

export const RawIconMore = rawIcon('RawIconMore', paths.MORE);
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

export const RawIconPlus = rawIcon('RawIconPlus', paths.PLUS);
export const IconPlus = withIcon(RawIconPlus);

export const RawIconPopout = rawIcon('RawIconPopout', paths.POPOUT);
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

export const RawIconSortDescending = rawIcon('RawIconSortDescending', paths.SORT_DESCENDING);
export const IconSortDescending = withIcon(RawIconSortDescending);

export const RawIconTrash = rawIcon('RawIconTrash', paths.TRASH);
export const IconTrash = withIcon(RawIconTrash);

export const RawIconDownload = rawIcon(
  'RawIconDownload',
  'M11 3h2v9.6l3.3-3.3 1.4 1.4-5.7 5.7-5.7-5.7 1.4-1.4 3.3 3.3zM4 16h2v3h12v-3h2v5H4z',
);
export const IconDownload = withIcon(RawIconDownload);
