import { type MessageDescriptor, useIntl } from 'react-intl';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Animated, { Easing, Keyframe } from 'react-native-reanimated';
import { ContentMetadataTag, IconNotificationInfoHollow, useCollapsableChurnyWrapper } from '#app/components';
import { useKeyedState } from '#app/platform';
import { labelMessages } from '../labels';

export const TAG_EXIT_MS = 300;
const CCL_MAX_WIDTH = 300;
const ICON = { component: IconNotificationInfoHollow };

const EXIT = new Keyframe({
  0: { opacity: 1, transform: [{ translateY: 0 }] },
  100: { opacity: 0, transform: [{ translateY: -8 }], easing: Easing.bezier(0.6, 0, 0.4, 1) },
}).duration(TAG_EXIT_MS);

interface TagProps {
  message: MessageDescriptor;
  maxWidth: number | '100%';
  onPress(): void;
  testID: string;
}

function Tag({ message, ...tag }: TagProps) {
  const { formatMessage } = useIntl();
  const collapsable = useCollapsableChurnyWrapper();
  return (
    <View style={[styles.shrinks, styles.tag]}>
      <ContentMetadataTag {...tag} overlay icon={ICON} nativeCollapsable={collapsable}>
        {formatMessage(message)}
      </ContentMetadataTag>
    </View>
  );
}

export const TheatreBrandedDisclosure = ({ onPress }: { onPress(): void }) => (
  <Tag
    message={labelMessages.paidPromotion}
    maxWidth="100%"
    onPress={onPress}
    testID="player-controls-branded-content-disclosure"
  />
);

export const TheatreContentClassificationDisclosure = ({
  onPress,
  matchWidth,
}: {
  onPress(): void;
  matchWidth?: number;
}) => (
  <Tag
    message={labelMessages.certainAudiences}
    maxWidth={matchWidth || CCL_MAX_WIDTH}
    onPress={onPress}
    testID="player-controls-content-disclosure"
  />
);

interface TheatreDisclosureColumnProps {
  showBranded: boolean;
  showCcl: boolean;
  onPressBranded(): void;
  onPressCcl(): void;
  animateExit?: boolean;
}

/** Both disclosure tags, stacked. The classification tag is never wider than the paid-promotion tag above it. */
export function TheatreDisclosureColumn(props: TheatreDisclosureColumnProps) {
  const { showBranded, showCcl } = props;
  const exiting = props.animateExit ? EXIT : undefined;
  const [matchWidth, setMatchWidth] = useKeyedState<number | undefined>(showBranded, undefined);
  function measure({ nativeEvent: { layout } }: LayoutChangeEvent): void {
    if (layout.width > 0 && (!matchWidth || Math.abs(layout.width - matchWidth) > 1))
      setMatchWidth(layout.width);
  }
  return (
    <View style={[styles.shrinks, styles.column]} pointerEvents="box-none" testID="theatre-disclosure-column">
      {showBranded && (
        <Animated.View exiting={exiting} style={styles.slot} pointerEvents="box-none">
          <View onLayout={measure} style={styles.shrinks} testID="disclosure-branded-measure">
            <TheatreBrandedDisclosure onPress={props.onPressBranded} />
          </View>
        </Animated.View>
      )}
      {showCcl && (
        <Animated.View exiting={exiting} style={styles.slot} pointerEvents="box-none">
          <TheatreContentClassificationDisclosure onPress={props.onPressCcl} matchWidth={matchWidth} />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  shrinks: { flexShrink: 1, minWidth: 0 },
  // In a column, a browser would let a long caption stick out at the end.
  tag: { flexDirection: 'row' },
  column: { alignItems: 'flex-start', gap: 8 },
  slot: { flexDirection: 'row', alignSelf: 'stretch', minWidth: 0 },
});
