import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { CoreText, defineMessages, spacing } from '#app/components';
import { isRightToLeft } from '#app/platform';

const messages = defineMessages({
  title: { id: 'CollabIntroBanner.title', defaultMessage: 'Plexon Session Started' },
  subtitle: { id: 'CollabIntroBanner.subtitle', defaultMessage: "Say hi to {displayName}''s guests!" },
});

const TEST_ID = 'collaboration-intro-banner';
const ART_SIZE = 45;
const ART_SHIFT = 12;

/** Announces that a channel has guests. */
export function CollabIntroBanner({ channelDisplayName }: { channelDisplayName: string }) {
  const { formatMessage } = useIntl();
  const transform = isRightToLeft()
    ? [{ translateX: ART_SHIFT }]
    : [{ translateX: -ART_SHIFT }, { scaleX: -1 }];
  return (
    <View style={styles.row} testID={TEST_ID}>
      <View aria-hidden style={{ transform }} testID={`${TEST_ID}-illustration`}>
        <ChattingBubbles />
      </View>
      <View style={styles.texts}>
        <CoreText bold numberOfLines={2} testID={`${TEST_ID}-title`}>
          {formatMessage(messages.title)}
        </CoreText>
        <CoreText color="alt" testID={`${TEST_ID}-subtitle`}>
          {formatMessage(messages.subtitle, { displayName: channelDisplayName })}
        </CoreText>
      </View>
    </View>
  );
}

const ChattingBubbles = () => (
  <Svg width={ART_SIZE} height={ART_SIZE} viewBox="0 0 45 45">
    <Path d="M28 3a13 13 0 0 1 11 20l2 7-7-2.5A13 13 0 1 1 28 3z" fill="#FFC857" />
    <Path d="M16 14A14 14 0 0 0 4 35l-2 8 8-2.5A14 14 0 1 0 16 14z" fill="#3DCCC7" />
    {[
      [28, 12],
      [34, 13],
      [11, 26],
      [20, 26],
    ].map(([cx, cy]) => (
      <Circle key={cx} cx={cx} cy={cy} r={1.7} fill="#1D1B3A" />
    ))}
    <Path
      d="M11 31q4.5 5 9 0M29 18q3 2 5 0"
      stroke="#1D1B3A"
      strokeWidth={1.8}
      strokeLinecap="round"
      fill="none"
    />
  </Svg>
);

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  texts: { flex: 1 },
});
