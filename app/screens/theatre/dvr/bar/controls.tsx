import { StyleSheet } from 'react-native';
import { ThemeRegion, TIMELINE_DIRECTION } from '#app/components';
import { GestureExclusionView } from '#app/host';
import { useDvrGapSeconds } from '../gap';
import { isLoadedDuration } from '../seek-target';
import { DvrBarThumb, LiveEdgeDot } from './circles';
import { DOT_SIZES, DOT_SPACING, EDGE_INSET, type Insets } from './geometry';
import { DvrScrubBar } from './scrub-bar';
import { useDvrScrubbing } from './seek-preview';

interface DvrControlsProps {
  onSeek(seconds: number): void;
  /** Whether playback is behind live. */
  isDvrActive: boolean;
  position: number;
  /** The live edge, in seconds. */
  duration: number;
  onInteraction(): void;
  showThumb?: boolean;
  edgeInsets?: Insets;
  testID?: string;
}

const NO_INSETS: Insets = { left: 0, right: 0 };

/** The classic stage's rewind bar: the line, the live dot and the thumb. */
export function DvrControls(props: DvrControlsProps) {
  const { isDvrActive, showThumb = false, edgeInsets = NO_INSETS, testID = 'dvr-controls', ...bar } = props;
  const isScrubbing = useDvrScrubbing();
  const gapSeconds = useDvrGapSeconds();
  if (!isLoadedDuration(bar.duration)) return null;

  const [restingDot, grownDot] = DOT_SIZES;
  const dotShown = isDvrActive || isScrubbing;
  const endInset = EDGE_INSET + edgeInsets.right;
  const dotRoom = dotShown ? (isScrubbing ? grownDot : restingDot) + DOT_SPACING : 0;
  const trackInsets = { left: EDGE_INSET + edgeInsets.left, right: endInset + dotRoom };
  return (
    <ThemeRegion theme="overlay" style={[styles.clear, TIMELINE_DIRECTION]} testID={testID}>
      <GestureExclusionView>
        <DvrScrubBar
          {...bar}
          trackInsets={trackInsets}
          dotShown={dotShown}
          atLive={!isDvrActive}
          gapSeconds={gapSeconds}
          snapInset={endInset + grownDot + DOT_SPACING}
          testID={`${testID}-scrubber`}
        />
      </GestureExclusionView>
      {dotShown && <LiveEdgeDot right={endInset} testID={`${testID}-live-dot`} />}
      {showThumb && <DvrBarThumb trackInsets={trackInsets} endInset={endInset} />}
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({ clear: { backgroundColor: 'transparent' } });
