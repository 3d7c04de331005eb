import { useEffect } from 'react';
import { recapsShelfHadItems } from '#app/settings';
import { useStorage } from '#app/storage';

/**
 * Whether the shelf should show placeholders while it loads. For a viewer who had no recaps last time they would only make
 * the feed jump up when they vanish, at each start. `hasItems` is undefined until there is a response.
 */
export function useExpectsItems(hasItems: boolean | undefined): boolean {
  const { value, setValue } = useStorage(recapsShelfHadItems);
  useEffect(() => {
    if (hasItems !== undefined && hasItems !== value) setValue(hasItems);
  }, [hasItems, value, setValue]);
  return value;
}
