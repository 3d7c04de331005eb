import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { lazyComponent, radii, useOpenedOnce } from '#app/components';
import { useControllerState } from '#app/platform';
import { sdaState } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { TakesRoom, useRoomFor } from '../../layout';
import { useDisplayAdsStore } from './store';

const SDAUpsell = lazyComponent(async () => (await import('#app/commerce/nimbo/sda-upsell')).SDAUpsell);

/** Identifies the running ad break: all of its ads share one offer. Null without an ad. */
function readBreakKey(): string | null {
  const state = sdaState.getState();
  return state.active ? (state.bid.adSessionId ?? '') : null;
}

/** Offers Nimbo while a display ad shows. `isOverVideo` rounds its corners, like the other notices there. */
export function TheatreSdaUpsell({ enabled, isOverVideo }: { enabled: boolean; isOverVideo?: boolean }) {
  const breakKey = useControllerState(sdaState, readBreakKey);
  const hasRoom = useRoomFor('hasExtras');
  const adKey = enabled && hasRoom ? breakKey : null;
  const store = useDisplayAdsStore();
  const offer = (
    <SDAUpsell
      adKey={adKey}
      dismissedKey={useStore(store, (state) => state.dismissedOffer)}
      onDismiss={(dismissedOffer) => store.setState({ dismissedOffer })}
      isOverVideo={isOverVideo}
    />
  );
  return (
    useOpenedOnce(adKey !== null) && (
      <ErrorBoundary name="SDAUpsell" fallback={null}>
        {isOverVideo ? (
          <View style={styles.overVideo}>{offer}</View>
        ) : (
          <TakesRoom part="offer">{offer}</TakesRoom>
        )}
      </ErrorBoundary>
    )
  );
}

const styles = StyleSheet.create({
  overVideo: { alignSelf: 'stretch', borderRadius: radii.large, overflow: 'hidden' },
});
