/*
 * Draws the avatars and the edge bar of a channel that streams together with others. The
 * broadcaster's avatar stands still and overlaps a second one, which cycles through the other
 * collaborators. The cycle is driven by a timer that swaps the user while the avatar is slid out
 * of its clipped box, and it stops when the rows are not visible.
 */
import { memo, useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { Avatar, SVG_FILL, useSvgId } from '#app/components';
import { scheduleTicks, useReduceMotion } from '#app/platform';
import { useFollowingRowsVisible } from '../impressions';

export const COLLABORATOR_AVATAR_SIZE = 18;
/**
 * The pair is therefore 18 + 18 - 6 = 30 wide.
 */
const OVERLAP = 6;
const CYCLE_MS = 1500;
/**
 * A change takes two slides, 700 ms together, and so fits within one cycle of 1500 ms.
 */
const SLIDE_MS = 350;

export interface Collaborator {
  login?: string | null;
  displayName?: string | null;
  profileImageURL?: string | null;
}

/** Marks the leading edge of a row whose channel streams together with others. */
export const FollowingCollaborationBar = memo(function FollowingCollaborationBar() {
  // The fill below finds the gradient by this id, so both have to use the same value.
  const id = useSvgId('followingCollabBar');
  return (
    <View aria-hidden style={styles.bar} testID="following-collaboration-bar">
      <Svg {...SVG_FILL}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0%" stopColor="#772ce8" />
            <Stop offset="70%" stopColor="#00b884" />
            <Stop offset="100%" stopColor="#1e69ff" />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

/**
 * A failed image settles just like a loaded one; otherwise a broken avatar would hold up the load
 * time.
 */
export const ChannelAvatar = ({ user, onSettled }: { user: Collaborator; onSettled?: () => void }) => (
  <Avatar
    size={COLLABORATOR_AVATAR_SIZE}
    userLogin={user.login}
    src={user.profileImageURL}
    alt={user.displayName || user.login || ''}
    onLoad={onSettled}
    onError={onSettled}
  />
);

/** Slides from one collaborator to the next, while the tab is on screen. */
export function CyclingCollaboratorAvatar({ collaborators }: { collaborators: readonly Collaborator[] }) {
  const [index, setIndex] = useState(0);
  const [offset] = useState(() => new Animated.Value(0));
  // With reduced motion the users still take turns, but without a visible slide.
  const duration = useReduceMotion() ? 0 : SLIDE_MS;
  const isVisible = useFollowingRowsVisible();
  const count = collaborators.length;

  useEffect(() => {
    // A single collaborator has nobody to change to, so no timer is started.
    if (!isVisible || count < 2) return;
    // Tells a slide that ends after cleanup not to swap the user any more.
    let isCycling = true;
    // The native driver does not exist on the web. As the slides repeat endlessly, they are not
    // counted as interactions, which would delay work that waits for those to end.
    const slideTo = (toValue: number) =>
      Animated.timing(offset, {
        toValue,
        duration,
        useNativeDriver: Platform.OS !== 'web',
        isInteraction: false,
      });
    const stopTicks = scheduleTicks(CYCLE_MS, () => {
      // The avatar leaves upwards to -18, the user is swapped while hidden, and the new one starts
      // at +18 and slides up to 0. With three collaborators the index runs 0, 1, 2, 0.
      slideTo(-COLLABORATOR_AVATAR_SIZE).start(({ finished }) => {
        if (!finished || !isCycling) return;
        setIndex((shown) => (shown + 1) % count);
        offset.setValue(COLLABORATOR_AVATAR_SIZE);
        slideTo(0).start();
      });
    });
    return () => {
      isCycling = false;
      stopTicks();
      // Setting the value also stops a running slide.
      offset.setValue(0);
    };
  }, [isVisible, count, duration, offset]);

  // The list can shrink while the index stays: index 2 with two users left shows user 0. Math.max
  // avoids a remainder by zero, so an empty list gives undefined and renders nothing.
  const shown = collaborators[index % Math.max(count, 1)];
  if (!shown) return null;
  return (
    <View style={styles.clip} testID="following-collaborator-cycling">
      <Animated.View style={{ transform: [{ translateY: offset }] }} testID="following-collaborator-slide">
        <ChannelAvatar user={shown} />
      </Animated.View>
    </View>
  );
}

interface CollaboratorAvatarsProps {
  broadcaster: Collaborator;
  otherCollaborators: readonly Collaborator[];
  onBroadcasterAvatarSettled?: () => void;
}

export const FollowingCollaboratorAvatars = ({
  broadcaster,
  otherCollaborators,
  onBroadcasterAvatarSettled,
}: CollaboratorAvatarsProps) => (
  <View style={styles.pair} testID="following-collaborator-avatars">
    <View style={styles.above}>
      <ChannelAvatar user={broadcaster} onSettled={onBroadcasterAvatarSettled} />
    </View>
    <CyclingCollaboratorAvatar collaborators={otherCollaborators} />
  </View>
);

/**
 * The clip is exactly one avatar in size, so an offset of 18 either way hides the avatar
 * completely. The zIndex keeps the broadcaster on top where the two overlap.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', start: 0, top: 0, bottom: 0, width: 4, pointerEvents: 'none' },
  pair: { flexDirection: 'row', alignItems: 'center' },
  above: { zIndex: 1, marginEnd: -OVERLAP },
  clip: {
    width: COLLABORATOR_AVATAR_SIZE,
    height: COLLABORATOR_AVATAR_SIZE,
    borderRadius: COLLABORATOR_AVATAR_SIZE / 2,
    overflow: 'hidden',
  },
});
