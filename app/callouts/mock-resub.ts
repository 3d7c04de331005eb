import { getUniqueID } from '#app/platform';
import { createStorageKey } from '#app/storage';
import type { NewCallout } from './queue';

/** A developer's switch: every live theatre offers a made-up resub to share. */
export const mockResubEnabled = createStorageKey('mockResubEnabled', false);

/** A made-up resub. It has no token, so the service refuses to share it. */
export function buildShareResubCallout(): NewCallout {
  const id = `debug-subcelebration-${getUniqueID()}`;
  return {
    key: id,
    event: {
      type: 'share-resub',
      id,
      cumulativeTenureMonths: 12,
      streakTenureMonths: 12,
      isGiftSubscription: false,
      token: '',
    },
  };
}
