/*
 * Draws the two halves of a reveal page. `RevealBody` shows the emote's name, its place among the
 * results and, for a known rarity, a strip with the variants of its collection. `RevealEmote` is
 * the banner art and animates its own entrance. Both work from props and hold no record of what
 * the viewer owns, so the caller must pass the owned tokens that suit the page.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { CHAT_PROMPT_ART_SIZE, CHAT_PROMPT_BANNER_THICKNESS } from '#app/callouts/prompt';
import {
  CoreImage,
  CoreText,
  commonColors,
  defineMessages,
  MAX_FONT_SIZE_MULTIPLIER,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import {
  baseEmoteName,
  makeEmoteURL,
  type RarityVariant,
  rarityAccentColor,
  rarityBorderColor,
  raritySiblings,
  splitRarityToken,
} from '#app/emotes';
import { type ChestOpenResult, emoteRarityFromTier } from '#app/emotes/chests';
import { useReduceMotion } from '#app/platform';

const BODY_ID = 'emote-levels-reveal-body';
const STRIP_ID = 'emote-levels-reveal-strip';
const EMOTE_ID = 'emote-levels-reveal-emote';
/**
 * The entrance takes 300 ms, fast at first and slowing towards the end.
 */
const APPEAR = { duration: 300, easing: Easing.out(Easing.quad) };
const BANNER_EMOTE_SIZE = CHAT_PROMPT_BANNER_THICKNESS - 4;

const messages = defineMessages({
  counter: { id: 'ChestReveal.counter', defaultMessage: '{position} of {total}' },
});

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', justifyContent: 'space-between', marginTop: spacing.s0100 },
  tile: {
    width: 44,
    height: 44,
    borderWidth: 1,
    borderRadius: radii.extraLarge,
    alignItems: 'center',
    justifyContent: 'center',
  },
  variant: { width: 32, height: 32 },
  silhouette: { tintColor: commonColors.black },
  artBox: {
    width: CHAT_PROMPT_ART_SIZE,
    height: CHAT_PROMPT_ART_SIZE,
    alignItems: 'center',
    // The emote is larger than the box: centred, it ends 2 points above the banner's edge.
    justifyContent: 'center',
  },
  bannerEmote: { width: BANNER_EMOTE_SIZE, height: BANNER_EMOTE_SIZE },
});

interface RevealStripProps {
  variants: readonly RarityVariant[];
  /**
   * The token that this page reveals. It is lit even when `ownedTokens` lacks it.
   */
  earnedToken: string;
  ownedTokens: ReadonlySet<string>;
}

/** A collection's variants. Those that the viewer lacks are silhouettes. */
function RevealStrip({ variants, earnedToken, ownedTokens }: RevealStripProps) {
  // Serves as the tile's fill and also as the border of tiles that weren't earned.
  const backgroundColor = useTheme().colors.backgroundAlt;
  return (
    <View style={styles.strip} testID={STRIP_ID}>
      {variants.map(({ emoteID, token, tier }) => {
        const isEarned = token === earnedToken;
        // A variant of unknown tier is lit as well, owned or not, so it never appears as a
        // silhouette. Unlit variants also ask for a still image.
        const isLit = isEarned || tier === 'UNKNOWN' || ownedTokens.has(token);
        // The other tiles keep a border in their own fill colour. It can't be seen, but the tile's
        // contents have the same room as in the earned one.
        const borderColor = isEarned ? rarityBorderColor(tier) : backgroundColor;
        return (
          <View
            key={token}
            style={[styles.tile, { backgroundColor, borderColor }]}
            testID={`${STRIP_ID}-tile-${tier}`}
          >
            <CoreImage
              src={makeEmoteURL(emoteID, { scale: 3, animated: isLit })}
              alt=""
              resizeMode="contain"
              style={[styles.variant, !isLit && styles.silhouette]}
              testID={`${STRIP_ID}-emote-${tier}`}
            />
          </View>
        );
      })}
    </View>
  );
}

interface RevealBodyProps {
  result: ChestOpenResult;
  /** The page's position among the results, from 1. */
  position: number;
  /**
   * With a total of 1 the counter is left out. Otherwise the second page of three reads "2 of 3".
   */
  total: number;
  ownedTokens: ReadonlySet<string>;
}

export function RevealBody({ result, position, total, ownedTokens }: RevealBodyProps) {
  const intl = useIntl();
  const { token } = result;
  const tier = emoteRarityFromTier(result.tier);
  // An empty suffix leaves out the nested text, so the name stands alone. A suffix without a known
  // tier is still shown, in the name's own colour.
  const { suffix } = splitRarityToken(token);
  // Without a known tier this is falsy, and the strip isn't drawn.
  const variants = tier && raritySiblings(token);
  const color = tier && rarityAccentColor(tier);
  return (
    <View testID={BODY_ID}>
      <CoreText bold textAlign="center" numberOfLines={1} testID={`${BODY_ID}-name`}>
        {baseEmoteName(token)}
        {suffix !== '' && (
          <Text
            style={color ? { color } : undefined}
            maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
            testID={`${BODY_ID}-rarity`}
          >
            {suffix}
          </Text>
        )}
      </CoreText>
      {total > 1 && (
        <CoreText
          type="caption"
          color="alt"
          textAlign="center"
          numberOfLines={1}
          testID={`${BODY_ID}-counter`}
        >
          {intl.formatMessage(messages.counter, { position, total })}
        </CoreText>
      )}
      {variants && <RevealStrip variants={variants} earnedToken={token} ownedTokens={ownedTokens} />}
    </View>
  );
}

/** The emote in the banner; it grows and fades in when it mounts. Key it by the emote's id. */
export function RevealEmote({ emoteID, token }: Pick<ChestOpenResult, 'emoteID' | 'token'>) {
  const reduceMotion = useReduceMotion();
  // Starts at the end value under reduced motion, so the first frame already shows the emote at
  // full size and opacity.
  const progress = useSharedValue(reduceMotion ? 1 : 0);
  useEffect(() => {
    // If the motion setting changes midway, the cleanup stops the running animation first. The
    // effect then either jumps to 1 or animates from the current value.
    progress.set(reduceMotion ? 1 : withTiming(1, APPEAR));
    return () => cancelAnimation(progress);
  }, [progress, reduceMotion]);
  // Progress drives both effects: at 0 the emote is invisible at 0.75 of its size, at 0.5 it is
  // half opaque at 0.875, and at 1 it is fully shown at its real size.
  const motion = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.75 + 0.25 * progress.get() }],
  }));
  return (
    <View style={styles.artBox}>
      <Animated.View style={motion} testID={`${EMOTE_ID}-motion`}>
        <CoreImage
          src={makeEmoteURL(emoteID, 3)}
          alt={token}
          resizeMode="contain"
          style={styles.bannerEmote}
          testID={EMOTE_ID}
        />
      </Animated.View>
    </View>
  );
}
