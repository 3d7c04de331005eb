import { StyleSheet, View } from 'react-native';
import { CrashFallbackLayout, spacing, useTheme } from '#app/components';
import { useAuthOptional } from '#app/session';
import { ErrorBoundary } from '#app/telemetry';
import { setPanelState, usePanelState } from './panel-state';
import { Sheet } from './sheet';
import { TabButton } from './tab-button';
import { TABS } from './tabs';

export function DevToolsPanel(props: { onClose(): void; onOpenPlayerDemo(): void }) {
  const { colors } = useTheme();
  const auth = useAuthOptional();
  const { activeTab, height } = usePanelState();
  const Content = TABS[activeTab]?.Content;
  return (
    <Sheet height={height} onSettle={(settled) => setPanelState({ height: settled })} onClose={props.onClose}>
      <View accessibilityRole="tablist" style={[styles.tabs, { borderColor: colors.borderBase }]}>
        {TABS.map(({ label }, index) => (
          <TabButton
            key={label}
            label={label}
            active={index === activeTab}
            onPress={() => setPanelState({ activeTab: index })}
          />
        ))}
      </View>
      <ErrorBoundary
        key={activeTab}
        name="DevToolsTab"
        renderFallback={(retry) => (
          <CrashFallbackLayout
            heading="This tab crashed"
            body="The error has been reported. The other tabs still work."
            retryLabel="Try again"
            onRetry={retry}
            backgroundColor={colors.backgroundBody}
            testID="devtools-tab-crash"
          />
        )}
      >
        {Content && <Content {...props} auth={auth} />}
      </ErrorBoundary>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  tabs: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    borderBottomWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: spacing.s0100,
  },
});
