import { useLayoutEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { commonColors, useTheme } from '#app/components';
import { dvrA11yStepTarget } from '../gap';
import {
  percent,
  ScrubArea,
  type ScrubPoint,
  seekBarAccessibilityValue,
  useDvrSpokenSeek,
  vodRemainingLabel,
} from '../scrubber';
import { barStyles, type Insets } from './geometry';
import { messages } from './messages';
import { lineFraction, type ScrubTarget, scrubTargetForX } from './scrub-math';
import { dvrSeekPreview } from './seek-preview';

interface DvrScrubBarProps {
  position: number;
  /** The live edge, in seconds. */
  duration: number;
  onSeek(seconds: number): void;
  onInteraction(): void;
  trackInsets: Insets;
  dotShown: boolean;
  atLive: boolean;
  gapSeconds: number;
  /** The width of the zone right of the line, where a finger snaps to live. */
  snapInset: number;
  testID: string;
}

/** The rewind bar's touch band and line. */
export function DvrScrubBar(props: DvrScrubBarProps) {
  const { position, duration, onInteraction, dotShown, atLive, gapSeconds } = props;
  const { locale, formatMessage } = useIntl();
  const { fillBrand } = useTheme().colors;
  const [drag, setDrag] = useState<ScrubTarget | null>(null);
  const [spoken, seek, seekAndAnnounce] = useDvrSpokenSeek({
    position,
    liveEdge: duration,
    atLive,
    drag: drag && { position: drag.offsetSeconds, snapped: drag.snapped },
    gapSeconds,
    onSeek: props.onSeek,
  });

  const span = { liveEdgeSeconds: duration, gapSeconds };
  const targetAt = ({ x, width }: ScrubPoint) =>
    scrubTargetForX({ ...span, x, bandWidth: width, lineInsetRight: props.snapInset });
  const fractionOf = ({ offsetSeconds, snapped }: ScrubTarget) =>
    snapped ? 1 : lineFraction({ ...span, offsetSeconds, dotShown: true });

  const playhead = lineFraction({ ...span, offsetSeconds: position, dotShown });
  useLayoutEffect(() => {
    if (!drag) dvrSeekPreview.setPlayhead(playhead);
  }, [drag, playhead]);
  useLayoutEffect(() => () => dvrSeekPreview.setPlayhead(null), []);

  function onDrag(point: ScrubPoint): void {
    const target = targetAt(point);
    const { offsetSeconds, snapped } = target;
    const label = snapped
      ? formatMessage(messages.live)
      : vodRemainingLabel(locale, 0, Math.round(duration - offsetSeconds));
    setDrag(target);
    dvrSeekPreview.set({ visible: true, snapped, fraction: fractionOf(target), label });
  }
  const seekTo = (point: ScrubPoint) => void seek(targetAt(point).offsetSeconds);

  const played = percent(drag ? fractionOf(drag) : playhead);
  return (
    <ScrubArea
      onBegin={onInteraction}
      onDrag={onDrag}
      onRelease={seekTo}
      onTap={seekTo}
      onFinish={() => {
        setDrag(null);
        dvrSeekPreview.clear();
        onInteraction();
      }}
      onStep={(step) => seekAndAnnounce(dvrA11yStepTarget(step, position, duration, gapSeconds))}
      accessibilityLabel={formatMessage(messages.bar)}
      accessibilityValue={seekBarAccessibilityValue(spoken)}
      style={barStyles.band}
      testID={props.testID}
    >
      <View style={[barStyles.track, styles.unplayed, props.trackInsets]}>
        <View style={[styles.played, { width: played, backgroundColor: fillBrand }]} />
      </View>
    </ScrubArea>
  );
}

const styles = StyleSheet.create({
  unplayed: { backgroundColor: commonColors.opacWhite8 },
  played: { position: 'absolute', top: 0, bottom: 0, left: 0 },
});
