import { StyleSheet } from 'react-native';
import { CoreText, type CoreTextProps } from '../core';
import { Marquee } from '../motion/marquee';

export const REVEAL_PROBE_TEST_ID = 'content-metadata-tag-reveal-probe';
export const REVEAL_CLIP_TEST_ID = 'content-metadata-tag-reveal-clip';

const styles = StyleSheet.create({ shrinks: { flexShrink: 1 } });

/** A caption that scrolls to its end and back when it doesn't fit. */
export const RevealMarqueeLabel = ({
  children,
  color,
  nativeCollapsable,
}: {
  children: string;
  color: CoreTextProps['color'];
  nativeCollapsable?: boolean;
}) => (
  <Marquee
    speedPtPerSec={16}
    pauseMs={2000}
    pingPongMaxRatio={Number.POSITIVE_INFINITY}
    style={styles.shrinks}
    nativeCollapsable={nativeCollapsable}
    testID={REVEAL_CLIP_TEST_ID}
    probeTestID={REVEAL_PROBE_TEST_ID}
  >
    <CoreText type="caption" color={color} numberOfLines={1}>
      {children}
    </CoreText>
  </Marquee>
);
