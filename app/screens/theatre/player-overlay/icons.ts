import { rawIcon, withIcon } from '#app/components';

const FIFTEEN =
  'M9.48 7.62a1 1 0 0 1 .53.88v7a1 1 0 0 1-2 0v-5.13a1 1 0 0 1-1.05-1.7l1.5-1a1 1 0 0 1 1.02-.05M12.3 7.5h3.9a1 1 0 0 1 0 2h-3l-.1 1.2h.9a2.9 2.9 0 0 1 0 5.8h-.5a2.6 2.6 0 0 1-2.3-1.4 1 1 0 0 1 1.8-.9.6.6 0 0 0 .5.3h.5a.9.9 0 0 0 0-1.8h-2a1 1 0 0 1-1-1.1l.3-3.2a1 1 0 0 1 1-.9';

export const IconSkipBackwards15 = withIcon(
  rawIcon(
    'RawIconSkipBackwards15',
    'M5.46 1a1 1 0 0 1 1 .7l.02.1.33 1.63a10 10 0 0 1 7.4-1.21A10 10 0 1 1 2 12a1 1 0 1 1 2 0 8 8 0 1 0 1.76-5.05A1 1 0 0 1 4 6.33L4 6.2l.5-4.33A1 1 0 0 1 5.47 1',
    FIFTEEN,
  ),
);
export const IconSkipForward15 = withIcon(
  rawIcon(
    'RawIconSkipForward15',
    'M18.54 1a1 1 0 0 1 .93.77l.02.11.5 4.33a1 1 0 0 1-1.76.74A8 8 0 1 0 20 12a1 1 0 1 1 2 0A10 10 0 1 1 9.8 2.22a10 10 0 0 1 7.11 1.05l.28.16.33-1.63a1 1 0 0 1 1.02-.8',
    FIFTEEN,
  ),
);
