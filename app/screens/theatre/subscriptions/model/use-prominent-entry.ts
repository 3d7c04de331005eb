import { onceNamed, useKeyedState, useViewerId, useViewerVisit } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';

/** Whether each viewer has chosen in-app prices, by user id. */
export const nativePricingPreference = createStorageKey<Record<string, boolean>>(
  'nativePricingPreference',
  {},
  (value) =>
    value instanceof Object &&
    !Array.isArray(value) &&
    Object.values(value).every((one) => typeof one === 'boolean'),
);

/** The viewer's choice between in-app prices, the default, and the website's. Signed out, it lasts while mounted. */
export function useProminentEntry() {
  const viewerId = useViewerId();
  const { value: stored, changeValue, isSettled } = useStorage(nativePricingPreference);
  /** The choice of somebody without an id, who may still get one. */
  const [unstored, setUnstored] = useKeyedState<boolean | undefined>(useViewerVisit(), undefined);
  const prefersInApp = (viewerId ? stored[viewerId] : undefined) ?? unstored;
  return {
    isEnabled: isSettled,
    showWebPricing: isSettled && prefersInApp === false,
    setShowWebPricing(show: boolean): void {
      if (!viewerId) setUnstored(!show);
      onceNamed(viewerId, (owner) => {
        if (owner) changeValue((before) => ({ ...before, [owner]: !show }));
      });
    },
  };
}
