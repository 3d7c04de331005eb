import { StyleSheet, View } from 'react-native';
import { useControllerState } from '#app/platform';
import { sdaState } from '#app/player';
import { TheatreSdaSurface } from '../../ads/display';

function isInVideoAdLive(): boolean {
  const state = sdaState.getState();
  return state.active && state.mode === 'inVideo';
}

/** The formats other than the banner are made for a wide stage, so they get a wide box over the upright video. */
export function CorvaleInVideoAd({ enabled }: { enabled: boolean }) {
  const isShown = useControllerState(sdaState, isInVideoAdLive) && enabled;
  return (
    isShown && (
      <View style={styles.box} pointerEvents="box-none">
        <TheatreSdaSurface enabled placement="inVideo" pushdownSlotAvailable />
      </View>
    )
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: 16 / 9 },
});
