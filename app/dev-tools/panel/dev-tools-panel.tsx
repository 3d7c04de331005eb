import { StyleSheet, View } from 'react-native';
import { CrashFallbackLayout, spacing, useTheme } from '#app/components';
import { useAuthOptional } from '#app/session';
import { ErrorBoundary } from '#app/telemetry';
import { useFreshPanel, usePanelState } from '../controls';
import { Sheet } from './sheet';
import { TabButton } from './tab-button';
import { TABS } from './tabs';

export function DevToolsPanel(props: { onClose(): void; onOpenPlayerDemo(): void }) {
  const { colors } = useTheme();
  const auth = useAuthOptional();
  useFreshPanel();
  const [activeTab, setActiveTab] = usePanelState('tab', 0);
  // Null is the default detent, which follows the window's size.
  const [height, setHeight] = usePanelState<number | null>('height', null);
  const Content = TABS[activeTab]?.Content;
  return (
    <Sheet height={height} onSettle={setHeight} onClose={props.onClose}>
      <View accessibilityRole="tablist" style={[styles.tabs, { borderColor: colors.borderBase }]}>
        {TABS.map(({ label }, index) => (
          <TabButton
            key={label}
            label={label}
            active={index === activeTab}
            onPress={() => setActiveTab(index)}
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
