import { StyleSheet, View } from 'react-native';
import { lazyComponent, radii, useOpenedOnce } from '#app/components';
import { useControllerState } from '#app/platform';
import { sdaState } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { useOffersMakeWay } from '../../layout';

const SDAUpsell = lazyComponent(async () => (await import('#app/commerce/nimbo/sda-upsell')).SDAUpsell);

/** Identifies the running ad break: all of its ads share one offer. Null without an ad. */
function readBreakKey(): string | null {
  const state = sdaState.getState();
  return state.active ? (state.bid.adSessionId ?? '') : null;
}

/** Offers Nimbo while a display ad shows. `isOverVideo` rounds its corners, like the other notices there. */
export function TheatreSdaUpsell({ enabled, isOverVideo }: { enabled: boolean; isOverVideo?: boolean }) {
  const breakKey = useControllerState(sdaState, readBreakKey);
  const makesWay = useOffersMakeWay();
  const adKey = enabled && !makesWay ? breakKey : null;
  return (
    useOpenedOnce(adKey !== null) && (
      <ErrorBoundary name="SDAUpsell" fallback={null}>
        <View style={[styles.row, isOverVideo && styles.rounded]}>
          <SDAUpsell adKey={adKey} />
        </View>
      </ErrorBoundary>
    )
  );
}

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch' },
  rounded: { borderRadius: radii.large, overflow: 'hidden' },
});
