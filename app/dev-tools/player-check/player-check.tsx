/*
 * Runs a list of expectations one after another against a mounted native player view, showing a
 * running count and then a score. The probe decides the view's props: each change it makes goes
 * through setSource, the view renders again, and the events it reports land in the probe's log
 * through the handlers. An expectation that resolves to false or throws becomes a fault text with
 * what was heard or thrown.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreText, spacing } from '#app/components';
import { getErrorMessage } from '#app/platform';
import { NativePlayerView, type PlayerViewCommands } from '#app/player';
import { EXPECTATIONS } from './expectations';
import { createProbe, EMPTY_SOURCE } from './probe';

/** Takes the host's player view through what the app asks of it, and lists in plain words what it does otherwise. */
export function PlayerCheck() {
  const [source, setSource] = useState(EMPTY_SOURCE);
  // The lazy initializer keeps one probe across the renders that setSource causes, so its log
  // survives them and the effect doesn't start over.
  const [probe] = useState(() => createProbe(setSource));
  const view = useRef<PlayerViewCommands>(null);
  const [count, setCount] = useState(0);
  const [faults, setFaults] = useState<readonly string[]>([]);

  // The checks share one view and one log, so they run in sequence. Unmounting doesn't abort a
  // check under way: the flag ends the loop once that check settles, before any state is set.
  useEffect(() => {
    let isWanted = true;
    async function run(): Promise<void> {
      for (const { does, otherwise, check } of EXPECTATIONS) {
        let answer: string | null = null;
        try {
          if (!(await check(probe, view.current as PlayerViewCommands))) answer = probe.heard() || 'nothing';
        } catch (error) {
          answer = getErrorMessage(error);
        }
        if (!isWanted) return;
        setCount((before) => before + 1);
        if (answer)
          setFaults((before) => [...before, `It ${does}. Otherwise ${otherwise}.\nHeard: ${answer}`]);
      }
    }
    void run();
    return () => {
      isWanted = false;
    };
  }, [probe]);

  const isOver = count === EXPECTATIONS.length;
  return (
    <View style={styles.screen}>
      <View style={styles.frame}>
        <NativePlayerView {...source} {...probe.handlers} ref={view} style={StyleSheet.absoluteFill} />
      </View>
      <ScrollView contentContainerStyle={styles.list}>
        <CoreText bold color="overlay" testID={isOver ? 'player-check-result' : undefined}>
          {isOver
            ? `${count - faults.length} of ${count} are as they should be`
            : `${count} of ${EXPECTATIONS.length} checked`}
        </CoreText>
        {faults.map((fault) => (
          <CoreText key={fault} color="overlay" testID="player-check-fault">
            {fault}
          </CoreText>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  frame: { width: '100%', aspectRatio: 16 / 9 },
  list: { gap: spacing.s0200, padding: spacing.s0200 },
});
