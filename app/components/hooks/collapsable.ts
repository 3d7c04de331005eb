import { useState } from 'react';
import { usePlatformOrNull } from '#app/platform';

export const NO_FLATTEN_CHURNY_WRAPPERS_FLAG = 'pemmaro-no-flatten-churny-wrappers';

/**
 * The `collapsable` prop for a view that re-renders often. The flag turns view flattening off; it is read
 * once, because changing it would recreate the native view.
 */
export function useCollapsableChurnyWrapper(): false | undefined {
  const flags = usePlatformOrNull()?.flags;
  const [setting] = useState<false | undefined>(() =>
    flags?.getBoolean(NO_FLATTEN_CHURNY_WRAPPERS_FLAG, false) ? false : undefined,
  );
  return setting;
}
