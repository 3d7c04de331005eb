import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { RIBBON_HEIGHT, resolveChannelSkinsRibbonPlacement } from './placement';
import { useRibbonStore } from './store';

const Ribbon = lazyComponent(async () => (await import('./ribbon')).Ribbon);

/** The sponsor's ribbon, where a stage puts it. */
export function ChannelSkinsRibbon() {
  const view = useStore(useRibbonStore(), (state) => state.view);
  if (!view) return null;
  const { strip, inset } = resolveChannelSkinsRibbonPlacement(view.stageMode, view);
  return (
    // A row under the player grows with large text; the strip takes its height from the video, and doesn't.
    <View style={strip ? { height: inset } : styles.row} testID="channel-skins-room">
      {view.skin && (
        <ErrorBoundary name="ChannelSkinsRibbon" fallback={null}>
          <Ribbon {...view} skin={view.skin} isStrip={strip !== null} />
        </ErrorBoundary>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { alignSelf: 'stretch', minHeight: RIBBON_HEIGHT } });
