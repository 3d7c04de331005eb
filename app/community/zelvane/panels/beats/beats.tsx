import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useZelvanePhase } from '../../timing';

export type Beat = readonly [durationMs: number, content: ReactNode];

/** Shows the beats in turn and holds the last. A beat without content is skipped. */
export function Beats({ beats, testID }: { beats: readonly Beat[]; testID: string }) {
  const phase = useZelvanePhase({ durations: beats.map(([ms, content]) => (content ? ms : null)) });
  return (
    <View key={phase} testID={testID}>
      {beats[phase]?.[1]}
    </View>
  );
}
