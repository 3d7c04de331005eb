import { useEffect } from 'react';
import type { IntlShape } from 'react-intl';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { createThemeStyles, defineMessages, IconGift, useTheme } from '#app/components';
import { useSkipHighlightAnimations } from '../card';
import type { CommunityGiftPayload } from './model';

const messages = defineMessages({
  anonymous: { id: 'GiftHighlight.anonymous', defaultMessage: 'An anonymous gifter' },
});

export const gifterName = (
  intl: IntlShape,
  gift: Pick<CommunityGiftPayload, 'isAnonymous' | 'gifterDisplayName'>,
): string => (!gift.isAnonymous && gift.gifterDisplayName) || intl.formatMessage(messages.anonymous);

/** A gift on a disc, which springs in when it mounts. */
export function GiftEmblem() {
  const styles = stylesOf(useTheme());
  const arrival = useSharedValue(useSkipHighlightAnimations() ? 1 : 0);
  useEffect(() => arrival.set(withSpring(1, { damping: 9, stiffness: 160, mass: 1 })), [arrival]);
  const motion = useAnimatedStyle(() => ({
    transform: [{ scale: 0.5 + arrival.get() / 2 }, { rotate: `${(arrival.get() - 1) * 40}deg` }],
  }));
  return (
    <Animated.View style={[styles.disc, motion]}>
      <IconGift size={20} fillColor="buttonPrimaryTextColor" />
    </Animated.View>
  );
}

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    disc: {
      width: 36,
      height: 36,
      borderRadius: 18,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.fillBrand,
    },
  }),
);
