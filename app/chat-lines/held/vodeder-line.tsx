import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { isBaselineCaughtReason } from '#app/chat';
import { CoreText, defineMessages } from '#app/components';
import { useLatestRef, useScreenReaderEnabled } from '#app/platform';
import type { LineOf, LineSurface } from '../line-renderers';
import { heldMessageOf } from './held-message';
import { HeldMessageLine } from './held-message-line';
import { heldActionMessages } from './messages';
import { vodeDerPromptText } from './prompts';
import {
  getVodeDerFeedbackSent,
  setVodeDerFeedbackSent,
  useVodeDerFeedbackSent,
  useVodeDerResolution,
} from './resolved-store';
import { VodeDerSwipeActions } from './swipe-actions';
import { useVodeDerSwipe } from './use-swipe';

const messages = defineMessages({
  thanks: { id: 'HeldLine.thanks', defaultMessage: 'Thanks for the feedback.' },
});

const styles = StyleSheet.create({ clip: { overflow: 'hidden' } });

/** A held message in the transcript: a swipe decides on it, a tap opens the queue. */
export function VodeDerChatLine({ event, surface }: { event: LineOf<'vodeder'>; surface: LineSurface }) {
  const { caughtMessageId: key, caughtReason } = event;
  const {
    host,
    onPressUsername,
    onNoticeTap,
    onLongPressPause: hold,
    onLongPressMenuClose: release,
  } = surface;
  const intl = useIntl();
  const isScreenReaderOn = useScreenReaderEnabled();
  const { resolved, action, allow, deny } = useVodeDerResolution(
    key,
    (done) => host.allowHeldMessage?.(event, done),
    (done) => host.denyHeldMessage?.(event, done),
  );
  const isFeedbackSent = useVodeDerFeedbackSent(key);
  // A private term stays out of the transcript, which may be on stream. The queue shows the message.
  const isPrivate = caughtReason === 'privateblockedterm';
  const enabled = Boolean(host.allowHeldMessage && host.denyHeldMessage) && !resolved && !isPrivate;
  const hasMore =
    isBaselineCaughtReason(caughtReason) && !isFeedbackSent && host.sendHeldMessageFeedback !== undefined;
  const swipe = useVodeDerSwipe({ enabled, hasMore, onAllow: allow, onDeny: deny });

  // Close the row also when the decision is made in the queue.
  const close = useLatestRef(swipe.close);
  useEffect(() => {
    if (resolved) close.current();
  }, [resolved, close]);

  // New lines would move the uncovered buttons away from the finger.
  const isUncovered = swipe.openSide !== 'none';
  useEffect(() => {
    if (!isUncovered) return;
    hold?.();
    return release;
  }, [isUncovered, hold, release]);

  function feedback(): void {
    swipe.close();
    if (getVodeDerFeedbackSent(key)) return;
    setVodeDerFeedbackSent(key);
    host.sendHeldMessageFeedback?.(event);
  }
  const handlers = { allow, deny, feedback };
  const offered = (['allow', 'deny', 'feedback'] as const).filter(
    (name) => enabled && (name !== 'feedback' || hasMore),
  );
  return (
    <View style={styles.clip} onLayout={({ nativeEvent }) => swipe.onRowLayout(nativeEvent.layout.width)}>
      {enabled && (
        <VodeDerSwipeActions
          swipeX={swipe.swipeX}
          openSide={swipe.openSide}
          onAllow={allow}
          onDeny={deny}
          onFeedback={hasMore ? feedback : undefined}
        />
      )}
      <GestureDetector gesture={swipe.panGesture} touchAction="pan-y">
        <Animated.View style={{ transform: [{ translateX: swipe.swipeX }] }}>
          <Pressable
            onPress={() => (swipe.openSide === 'none' ? onNoticeTap?.(event) : swipe.close())}
            accessibilityActions={offered.map((name) => ({
              name,
              label: intl.formatMessage(heldActionMessages[name]),
            }))}
            onAccessibilityAction={({ nativeEvent }) => {
              const name = offered.find((offer) => offer === nativeEvent.actionName);
              if (name) handlers[name]();
            }}
          >
            <HeldMessageLine
              message={heldMessageOf(event, action)}
              // A screen reader's swipe does something else. It offers the actions by itself.
              prompt={
                resolved || isScreenReaderOn
                  ? undefined
                  : vodeDerPromptText(intl, event.category, caughtReason)
              }
              hidesBody={isPrivate}
              badgeRegistry={surface.badgeRegistry}
              onPressName={
                onPressUsername && (() => onPressUsername(event.user, event.id, isPrivate ? '' : event.body))
              }
              testID="chat-vodeder-line"
            >
              {isFeedbackSent && (
                <CoreText type="caption" color="alt-2">
                  {intl.formatMessage(messages.thanks)}
                </CoreText>
              )}
            </HeldMessageLine>
          </Pressable>
        </Animated.View>
      </GestureDetector>
    </View>
  );
}
