/*
 * Draws the reaction button, the count under it and the balloon of choices. A press on the button
 * or the count passes the login gate and opens the balloon if reactions have loaded. Picks in the
 * balloon and the parent's double tap both end in the hook's applyReaction, whose result comes
 * back as the current reaction and the breakdown drawn here. The parent reaches the control
 * through the ref handle.
 */
import { type Ref, useImperativeHandle } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { CoreInteractive, defineMessages, SNACKBAR_DURATION, useSingleSnackbar } from '#app/components';
import { useKeyedState, usePlatformOrNull } from '#app/platform';
import { useFollowLoginGate } from '../../cards';
import { ReactionBalloon } from './balloon';
import { ReactionCount } from './count';
import { ReactionGlyph } from './glyph';
import { getReactionLabel, type ReactionChange } from './model';
import { useReactionPop } from './pop';
import { useClipReactions } from './use-clip-reactions';

/**
 * The doubled apostrophe is ICU escaping and prints as a single one.
 */
const messages = defineMessages({
  react: { id: 'ClipReaction.react', defaultMessage: 'React' },
  change: { id: 'ClipReaction.change', defaultMessage: 'Change your reaction: {type}' },
  failed: { id: 'ClipReaction.failed', defaultMessage: "Your reaction couldn''t be saved. Try again." },
});

/**
 * What the parent can do from outside. toggleLike takes an existing like away, since applying the
 * type already set removes it.
 */
export interface ClipReactionsHandle {
  isMenuOpen: boolean;
  toggleLike(): void;
  closeMenu(): void;
}

/**
 * The slug, channelId and onClipReact aren't read here; they go on to the hook together as clip.
 */
interface ClipReactionsProps {
  ref: Ref<ClipReactionsHandle>;
  slug: string;
  channelId: string;
  /** Whether this is the active card. The balloon closes when it no longer is. */
  isActive: boolean;
  showsClipComments: boolean;
  onClipReact(change: ReactionChange): void;
  testID: string;
}

/** A clip's reaction button and count, and the balloon that they open. */
export function ClipReactions({ ref, isActive, showsClipComments, testID, ...clip }: ClipReactionsProps) {
  const { formatMessage } = useIntl();
  const showSnackbar = useSingleSnackbar();
  const requireLogin = useFollowLoginGate('clip_reaction');
  const [isMenuOpen, setMenuOpen] = useKeyedState(isActive, false);
  const { popStyle, playPop } = useReactionPop();
  // Without a platform the comparison is undefined === true, so the viewer counts as logged out
  // and no reaction can be applied.
  const { reactions, current, breakdown, isLoading, ensureLoaded, applyReaction } = useClipReactions({
    ...clip,
    isLoggedIn: usePlatformOrNull()?.session.isLoggedIn === true,
    // A removal passes undefined, so the button pops only when a reaction is set.
    onReactionAnimate: (type) => type && playPop(),
    onError: () =>
      showSnackbar({
        type: 'error',
        duration: SNACKBAR_DURATION.short,
        message: formatMessage(messages.failed),
      }),
  });
  // There is no dependency list, so the handle is rebuilt on every render and doesn't hold an old
  // isMenuOpen or applyReaction.
  useImperativeHandle(ref, () => ({
    isMenuOpen,
    // The second argument ends up as actionDetails in the reported change; a pick from the balloon
    // leaves it at "picker".
    toggleLike: () => requireLogin(() => applyReaction('LIKE', 'double_tap')),
    closeMenu: () => setMenuOpen(false),
  }));
  // While loading, the && stops before ensureLoaded, so an early press reports no error and the
  // menu stays closed. Once loading is over, a failed load keeps it closed too, and ensureLoaded
  // reports the error and tries again.
  const openMenu = () => requireLogin(() => setMenuOpen(!isLoading && ensureLoaded()));

  return (
    <View style={styles.control}>
      <CoreInteractive
        onPress={openMenu}
        disabled={isLoading}
        accessibilityLabel={
          current?.type
            ? formatMessage(messages.change, { type: getReactionLabel(current.type, formatMessage) })
            : formatMessage(messages.react)
        }
        accessibilityState={{ expanded: isMenuOpen }}
        style={[styles.button, isLoading && styles.disabled]}
        testID={`${testID}-button`}
      >
        <Animated.View style={popStyle}>
          <ReactionGlyph reaction={current} isSelected />
        </Animated.View>
      </CoreInteractive>
      <ReactionCount
        totalCount={breakdown?.ALL}
        balloonOpen={isMenuOpen}
        showsClipComments={showsClipComments}
        onPress={openMenu}
        testID={`${testID}-count`}
      />
      {isMenuOpen && (
        <ReactionBalloon
          reactions={reactions}
          breakdown={breakdown}
          selected={current?.type}
          onPick={(type) => {
            // Picking the selected type removes the reaction. The balloon closes in either case,
            // without waiting for the service.
            applyReaction(type);
            setMenuOpen(false);
          }}
          testID={testID}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  control: { alignItems: 'center' },
  button: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
