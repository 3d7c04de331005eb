import { useChatInputData } from '../input-data';

/** Whether the palette has a GIFs tab. A viewer who pays for GIFs is told when their configuration has failed. */
export const useOffersGifs = (): boolean =>
  useChatInputData(
    ({ hasGifs, gifSurface }) =>
      gifSurface.contents !== null || (hasGifs === true && gifSurface.loadState.status === 'failed'),
  );
