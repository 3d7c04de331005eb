/*
 * Shows how much of an ad is left, as a text pill and as a bar along the video's bottom edge. Both
 * components give the same countdown hook the ad's key and length, and the hook steps once a
 * second. The pill prints that number, while the bar animates from one step to the next.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { CoreText, commonColors, radii, spacing } from '#app/components';
import { adKey, type PlayingAd } from '#app/player';
import { AD_PILL_COLOR } from '../../transparency';
import { formatAdCountdownTime, useTheatreAdCountdown } from '../tracking';
import { messages } from './messages';

interface CountdownProps {
  ad: PlayingAd;
  paused: boolean;
}

/** An ad's position and remaining time, as "Ad 1 of 2 · 00:15". An ad without a length shows no time. */
export function AdCountdown({ ad, paused }: CountdownProps) {
  const { formatMessage, locale } = useIntl();
  // An ad without `numberOfAds` counts as a pod of one and reads just "Ad". A missing length
  // becomes 0, for which the hook starts no timer.
  const { adPosition: position, numberOfAds: count = 1, remainingSeconds = 0 } = ad;
  const remaining = useTheatreAdCountdown(remainingSeconds, adKey(ad), paused);
  const name = count > 1 ? formatMessage(messages.adInPod, { position, count }) : formatMessage(messages.ad);
  return (
    <View style={styles.pill} pointerEvents="none">
      <CoreText
        type="caption"
        color="overlay"
        bold
        tabularNums
        numberOfLines={1}
        testID="theatre-ad-countdown"
      >
        {remainingSeconds > 0
          ? formatMessage(messages.countdown, { ad: name, time: formatAdCountdownTime(locale, remaining) })
          : name}
      </CoreText>
    </View>
  );
}

/** An ad's progress bar along the video's bottom edge. Renders nothing for an ad without a length. */
export function AdProgress({ ad, paused }: CountdownProps) {
  const duration = ad.remainingSeconds ?? 0;
  const remaining = useTheatreAdCountdown(duration, adKey(ad), paused);
  // The share already played: with 12 of 15 seconds left, 1 - 12/15 = 0.2, so a remounted bar
  // starts where the countdown resumes. The division needs a length above 0, which the overlay
  // checks before it mounts the bar.
  const progress = useSharedValue(1 - remaining / duration);
  useEffect(() => {
    // Aims at where the bar belongs when the next tick comes: with 12 of 15 seconds left, 1 -
    // 11/15, about 0.27. The `max` ends it at exactly 1.
    const atNextTick = 1 - Math.max(0, remaining - 1) / duration;
    // Setting a plain number cancels the running animation, so writing back the current value
    // freezes a paused bar. A linear second matches the tick, so the steps join without a change
    // of speed.
    progress.set(paused ? progress.get() : withTiming(atNextTick, { duration: 1000, easing: Easing.linear }));
  }, [remaining, duration, paused, progress]);
  const fill = useAnimatedStyle(() => ({ transform: [{ scaleX: progress.get() }] }));
  return (
    <View style={styles.track} pointerEvents="none" testID="theatre-ad-progress">
      <Animated.View style={[styles.fill, fill]} />
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: AD_PILL_COLOR,
  },
  track: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 3 },
  fill: { flex: 1, backgroundColor: commonColors.white, transformOrigin: 'left' },
});
