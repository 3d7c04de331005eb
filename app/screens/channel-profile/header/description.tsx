import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  rtlMirrorStyle,
  useSvgId,
  useTheme,
} from '#app/components';
import { useChannelProfileInteractionTracking } from '../core';

const MAX_SHORT_LENGTH = 80;
const FADE_SIZE = 20;

const messages = defineMessages({
  more: { id: '7ETu2n', defaultMessage: 'more' },
  moreHint: { id: 'zaVfvF', defaultMessage: 'Show full profile description' },
});

/** The bio in two lines, with "more" when it is long. */
export function ChannelProfileDescription({ description }: { description: string }) {
  const { formatMessage } = useIntl();
  const { appearance, colors } = useTheme();
  const trackTap = useChannelProfileInteractionTracking();
  const [expanded, setExpanded] = useState(false);
  const isLong = description.length > MAX_SHORT_LENGTH || /[\r\n]/.test(description);
  return (
    <View>
      <CoreText
        colorOverride={appearance === 'dark' ? 'hintedGrey9' : 'textAlt2'}
        numberOfLines={expanded ? undefined : 2}
        testID="channel-profile-bio"
      >
        {description}
      </CoreText>
      {isLong && !expanded && (
        <View style={styles.overlay}>
          <Fade color={colors.backgroundBody} />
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

function Fade({ color }: { color: string }) {
  const id = useSvgId('profileBioFade');
  return (
    <Svg width={FADE_SIZE} height={FADE_SIZE} style={rtlMirrorStyle()}>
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
    end: 0,
    height: FADE_SIZE,
    flexDirection: 'row',
    alignItems: 'flex-end',
  },
});
