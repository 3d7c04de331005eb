/*
 * Draws one latency root as a heading, a card of facts about the load and an indented tree of
 * component timings. The snapshot serves twice: `RootSection` reads its root-wide fields for the
 * card, then hands the same object to `ComponentRow` as the topmost node. `ComponentRow` renders
 * itself for the children, so the depth on screen follows the depth of the tree.
 */
import { StyleSheet, View } from 'react-native';
import { CoreText, spacing, useTheme } from '#app/components';
import type { LatencyNodeSnapshot, LatencyTreeSnapshot } from '#app/telemetry';
import { Heading, Note } from '../controls';

/**
 * Adds up by level, since each `children` box sits inside its parent's: a grandchild of the root
 * is indented by twice this.
 */
const INDENT = spacing.s0150;

const formatMs = (ms: number) => `${Math.round(ms)} ms`;

const OverviewRow = ({ label, value, testID }: { label: string; value: string; testID: string }) => (
  <View style={styles.row}>
    <Note>{label}</Note>
    <CoreText type="caption" tabularNums testID={testID}>
      {value}
    </CoreText>
  </View>
);

/** A component and, indented below it, its children. Those that the page doesn't wait for are muted. */
function ComponentRow({ node }: { node: LatencyNodeSnapshot }) {
  // Compares with undefined, not by truthiness, so a completion at 0 ms still counts as complete.
  const isComplete = node.completedMs !== undefined;
  return (
    <>
      <View style={styles.row}>
        <View style={styles.name}>
          <CoreText type="caption" muted={!node.isCritical} numberOfLines={1}>
            {node.componentName}
          </CoreText>
        </View>
        <View style={styles.duration}>
          <CoreText type="caption" tabularNums color={isComplete ? 'base' : 'warning'}>
            {isComplete ? formatMs(node.durationMs) : 'pending'}
          </CoreText>
        </View>
      </View>
      <View style={styles.children}>
        {node.children.map((child) => (
          <ComponentRow key={child.id} node={child} />
        ))}
      </View>
    </>
  );
}

export function RootSection({ snapshot }: { snapshot: LatencyTreeSnapshot }) {
  const { colors, radii } = useTheme();
  const { complete, appLoadFromNativeStart } = snapshot;
  // The order here is the order of the rows, and each label also makes a test ID: `Status` gives
  // `latency-status`. Spreading `false` adds nothing, so `Total` needs a complete root and
  // `Launch` an app launch.
  const overview = {
    Status: `${complete ? 'complete' : 'loading'}${snapshot.lostVisibility ? ', was hidden' : ''}`,
    Destination: snapshot.destination,
    Location: snapshot.location,
    ...(complete && { Total: formatMs(snapshot.totalDurationMs) }),
    ...(snapshot.isAppLaunch && {
      Launch: `${formatMs(snapshot.appLoadDurationMs)} from ${appLoadFromNativeStart ? 'native' : 'script'} start`,
    }),
    Session: snapshot.benchmarkSessionId,
  };
  return (
    <View style={styles.section} testID="latency-root">
      <Heading>{snapshot.pageComponentName}</Heading>
      <View
        style={[styles.card, { backgroundColor: colors.backgroundElevation1, borderRadius: radii.large }]}
      >
        {Object.entries(overview).map(([label, value]) => (
          <OverviewRow key={label} label={label} value={value} testID={`latency-${label.toLowerCase()}`} />
        ))}
      </View>
      <View>
        <ComponentRow node={snapshot} />
      </View>
    </View>
  );
}

/**
 * `name` takes the width that is left, so a long component name is cut short while the durations
 * stay aligned at the end.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.s0100, marginBottom: spacing.s0100 },
  card: { padding: spacing.s0150 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.s0100, paddingVertical: 2 },
  name: { flex: 1 },
  duration: { minWidth: 64, alignItems: 'flex-end' },
  children: { paddingStart: INDENT },
});
