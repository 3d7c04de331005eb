import { useState } from 'react';
import { usePlatformOrNull } from '#app/platform';

export const NO_FLATTEN_CHURNY_WRAPPERS_FLAG = 'pemmaro-no-flatten-churny-wrappers';

/**
 * The `collapsable` setting of a view that redraws often. The flag keeps such views real; changing that while one is
 * on the screen would build it anew, so it holds for the component's life.
 */
export function useCollapsableChurnyWrapper(): false | undefined {
  const flags = usePlatformOrNull()?.flags;
  const [setting] = useState<false | undefined>(() =>
    flags?.getBoolean(NO_FLATTEN_CHURNY_WRAPPERS_FLAG, false) ? false : undefined,
  );
  return setting;
}
