import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  isRightToLeftText,
  useSvgId,
  useTheme,
} from '#app/components';
import { isRightToLeft } from '#app/platform';
import { useChannelProfileInteractionTracking } from '../core';

const MAX_SHORT_LENGTH = 80;
const FADE_SIZE = 20;
/** The characters of Chinese, Japanese and Korean, which are twice as wide as others. */
const WIDE = /[\u3000-\u9fff\uac00-\ud7a3\uff01-\uff60]/g;

const messages = defineMessages({
  // Shows the rest of a text.
  more: { id: '7ETu2n', defaultMessage: 'more' },
  moreHint: { id: 'zaVfvF', defaultMessage: 'Show full profile description' },
});

/** The bio in two lines, with "more" when it is long. */
export function ChannelProfileDescription({ description }: { description: string }) {
  const { formatMessage } = useIntl();
  const { appearance, colors } = useTheme();
  const trackTap = useChannelProfileInteractionTracking();
  const [expanded, setExpanded] = useState(false);
  const runsRightToLeft = isRightToLeftText(description);
  const isLong = description.replace(WIDE, '$&$&').length > MAX_SHORT_LENGTH || /[\r\n]/.test(description);
  return (
    <View>
      <CoreText
        colorOverride={appearance === 'dark' ? 'hintedGrey9' : 'textAlt2'}
        numberOfLines={expanded ? undefined : 2}
        // A selection in a text that is cut off would miss its rest.
        selectable={expanded || !isLong}
        testID="channel-profile-bio"
      >
        {description}
      </CoreText>
      {isLong && !expanded && (
        <View style={[styles.overlay, runsRightToLeft === isRightToLeft() ? styles.atEnd : styles.atStart]}>
          <Fade color={colors.backgroundBody} isMirrored={runsRightToLeft} />
          <CoreInteractive
            accessibilityRole="button"
            accessibilityHint={formatMessage(messages.moreHint)}
            hitSlop={12}
            style={{ backgroundColor: colors.backgroundBody }}
            onPress={() => {
              trackTap('profile_more');
              setExpanded(true);
            }}
            testID="channel-profile-bio-more"
          >
            <CoreText color="link" bold>
              {formatMessage(messages.more)}
            </CoreText>
          </CoreInteractive>
        </View>
      )}
    </View>
  );
}

function Fade({ color, isMirrored }: { color: string; isMirrored: boolean }) {
  const id = useSvgId('profileBioFade');
  return (
    <Svg width={FADE_SIZE} height={FADE_SIZE} style={isMirrored && styles.mirrored}>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0" stopColor={color} stopOpacity={0} />
          <Stop offset="0.55" stopColor={color} stopOpacity={0.9} />
          <Stop offset="1" stopColor={color} stopOpacity={1} />
        </LinearGradient>
      </Defs>
      <Rect width={FADE_SIZE} height={FADE_SIZE} fill={`url(#${id})`} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    bottom: 0,
    height: FADE_SIZE,
    alignItems: 'flex-end',
  },
  // "more" covers the end of the last line. For a text in another direction than the layout's, that is its start edge.
  atEnd: { end: 0, flexDirection: 'row' },
  atStart: { start: 0, flexDirection: 'row-reverse' },
  mirrored: { transform: [{ scaleX: -1 }] },
});
