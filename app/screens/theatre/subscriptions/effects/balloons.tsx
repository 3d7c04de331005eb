/*
 * Raises balloons and an avatar through a layer of unknown size. The layer measures itself first,
 * and its children mount once width and height are above zero, since sides and positions are
 * shares of them. Each child becomes a `Rising`, which runs a linear progress from 0 to 1 and
 * leaves the easing to the keyframe path. Tier and delays decide only who takes part and when.
 */
import { type ReactNode, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import { type AnimationEngine, Avatar, useTheme } from '#app/components';
import type { Size } from '#app/theatre-session';
import { StarBalloon } from '../art';
import { useFillSize } from '../pieces';
import { Motion } from './motion';
import { AVATAR_PATH, PATH_A, PATH_B, type RiseKeyframe, riseSamples, sampleRise } from './rise';
import type { Pose, Track } from './track';

const RISE_A = { keyframes: PATH_A, durationMs: 2600 };
const RISE_B = { keyframes: PATH_B, durationMs: 3000 };
const BACK = { widthFraction: 0.1, opacityScale: 0.55, delayMs: 0 };
/**
 * Has no `delayMs`, unlike `BACK`, because the front balloons' delay depends on the tier.
 */
const FRONT = { widthFraction: 0.14, opacityScale: 1 };
const FRONT_DELAY_MS = 200;
const TIER_3_STAGGER_MS = 300;
const AVATAR_WIDTH_FRACTION = 0.16;
const AVATAR_DELAY_MS = 100;
/** The largest side of an element, as a share of the layer's height. */
const HEIGHT_CAP = 0.45;
/** The height that is kept free for the caption. */
const BOTTOM_BAND = 44;

interface Stage {
  container: Size;
  engine: AnimationEngine;
}

interface Rise extends Stage {
  keyframes: readonly RiseKeyframe[];
  durationMs: number;
  delayMs: number;
  opacityScale: number;
}

/**
 * In a layer of 400 by 120, a front balloon gets min(56, 54) = 54: the height cap wins, which
 * keeps wide, low layers from being overfilled.
 */
const sideOf = ({ width, height }: Size, widthFraction: number) =>
  Math.min(width * widthFraction, height * HEIGHT_CAP);

function Rising(props: Rise & { side: number; left: number; testID: string; children: ReactNode }) {
  const { engine, keyframes, durationMs, delayMs, opacityScale, side, left, testID, children } = props;
  const { height } = props.container;
  // Must keep its identity between renders, as `BuiltInPlayer` starts over when the track object
  // changes. The height is left out on purpose of the dependencies: a new layout changes `poseAt`
  // and not the track.
  const track = useMemo<Track>(
    () => ({ from: 0, delayMs, steps: [{ to: 1, durationMs, curve: 'linear' }], mark: 'sub_balloon' }),
    [delayMs, durationMs],
  );
  // The table for the built-in player. A path of four keyframes gives 3 × 10 + 1 = 31 values.
  const samples = useMemo(() => riseSamples(keyframes), [keyframes]);
  const poseAt = useCallback(
    (progress: number): Pose => {
      'worklet';
      // Offsets are percentages of the layer: 95 at a height of 120 puts the element 114 below its
      // resting place. `opacityScale` dims the whole path, so a back balloon never exceeds 0.55.
      const { offsetY, rotation, opacity } = sampleRise(progress, keyframes);
      return { translateY: (offsetY / 100) * height, rotation, opacity: opacity * opacityScale };
    },
    [keyframes, height, opacityScale],
  );
  // Centres the element in the height above the caption. With a height of 120 and a side of 54,
  // `top` is (120 - 44 - 54) / 2 = 11, and the path's offsets count from there.
  const place = { left, top: (height - BOTTOM_BAND - side) / 2, width: side, height: side };
  return (
    <Motion
      engine={engine}
      track={track}
      poseAt={poseAt}
      samples={samples}
      style={[styles.element, place]}
      testID={testID}
    >
      {children}
    </Motion>
  );
}

function RisingBalloon({
  widthFraction,
  leftFraction,
  ...rise
}: Rise & { widthFraction: number; leftFraction: number }) {
  const { container } = rise;
  return (
    <Rising
      {...rise}
      side={sideOf(container, widthFraction)}
      left={container.width * leftFraction}
      testID="tiered-marquee-balloon"
    >
      <StarBalloon />
    </Rising>
  );
}

interface Channel {
  avatarUrl: string;
  channelName: string | null;
}

/**
 * Shares the first path's duration but has its own keyframes, and is centred by its computed side
 * rather than by a fixed fraction.
 */
function RisingAvatar({ avatarUrl, channelName, ...stage }: Stage & Channel) {
  const borderColor = useTheme().colors.fillBrand;
  const side = sideOf(stage.container, AVATAR_WIDTH_FRACTION);
  return (
    <Rising
      {...stage}
      keyframes={AVATAR_PATH}
      durationMs={RISE_A.durationMs}
      delayMs={AVATAR_DELAY_MS}
      opacityScale={1}
      side={side}
      left={(stage.container.width - side) / 2}
      testID="tiered-marquee-avatar"
    >
      <Avatar src={avatarUrl} alt="" userLogin={channelName} size={side} />
      <View style={[styles.ring, { borderColor, borderRadius: side / 2 }]} />
    </Rising>
  );
}

/** Star balloons and the channel's avatar, which rise once into their parent. Tier 3 has two more balloons. */
export function TieredSubscriptionsBalloonContent({
  tier,
  engine,
  ...channel
}: Channel & { tier: TierNumber; engine: AnimationEngine }) {
  const { size: container, onLayout } = useFillSize();
  const stage = { container, engine };
  // Holds the front pair back so that the back pair leads. In tier 3 the back balloons start at 0
  // ms, the avatar at 100, the right front balloon at 300 and the left at 500; in other tiers the
  // front pair starts at 0 and 200.
  const stagger = tier === 3 ? TIER_3_STAGGER_MS : 0;
  return (
    <View
      style={StyleSheet.absoluteFill}
      pointerEvents="none"
      aria-hidden
      onLayout={onLayout}
      testID="tiered-marquee-balloons"
    >
      {container.width > 0 && container.height > 0 && (
        <>
          {tier === 3 && <RisingBalloon {...stage} {...BACK} {...RISE_A} leftFraction={0.11} />}
          {tier === 3 && <RisingBalloon {...stage} {...BACK} {...RISE_B} leftFraction={0.79} />}
          <RisingBalloon
            {...stage}
            {...FRONT}
            {...RISE_A}
            leftFraction={0.015}
            delayMs={FRONT_DELAY_MS + stagger}
          />
          <RisingBalloon {...stage} {...FRONT} {...RISE_B} leftFraction={0.85} delayMs={stagger} />
          <RisingAvatar {...stage} {...channel} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  element: { position: 'absolute' },
  ring: { ...StyleSheet.absoluteFill, borderWidth: 2 },
});
