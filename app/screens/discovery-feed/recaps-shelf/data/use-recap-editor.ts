import { hostNavigation } from '#app/host';
import { useAppNavigationOrNull, useRecapsCurationEnabled } from '#app/navigation';
import { openRecapsShelfComposer } from './host';

/** Returns a function that opens the creator's own recap: in curation if it is on, else in the host's composer. */
export function useOpenRecapEditor(ingress: string) {
  const navigation = useAppNavigationOrNull();
  const isCurationEnabled = useRecapsCurationEnabled();
  return (channelID: string, lastStartedAt: string | null): void => {
    if (!isCurationEnabled) openRecapsShelfComposer(channelID);
    else if (!hostNavigation.openRecapsCuration(channelID, lastStartedAt, ingress)) {
      navigation?.navigate('RecapsCuration', {
        channelID,
        ...(lastStartedAt !== null && { lastStartedAt }),
        ingress,
      });
    }
  };
}
