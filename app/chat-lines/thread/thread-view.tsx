/*
 * Draws an open thread: a header with the reply count, a scrolling list with the parent first, and
 * at times a button that aims the reply at the root. Closing by the button or the phone's back
 * button reports the close at once, then fades, and calls onClose only when the fade has finished.
 * One message can be highlighted, and the list scrolls to it again whenever the content or the
 * viewport changes size. That ends for this message once the viewer drags the list.
 */
import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import {
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
  type ViewInstance,
} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { type ChatEvent, isChatMessage } from '#app/chat';
import {
  Button,
  createThemeStyles,
  defineMessages,
  IconButton,
  IconClose,
  spacing,
  Title,
  useTheme,
  whenLaidOut,
} from '#app/components';
import { noop, useLatestRef, useReduceMotion } from '#app/platform';
import { useCloseOnBack } from '#app/theatre-session';
import { type ThreadRow, ThreadRowView } from './thread-rows';

const messages = defineMessages({
  title: {
    id: 'ChatThread.title',
    defaultMessage: '{count, plural, =0 {Thread} one {# reply} other {# replies}}',
  },
  close: { id: 'ChatThread.close', defaultMessage: 'Close thread' },
  replyTo: { id: 'ChatThread.replyTo', defaultMessage: 'Reply to @{displayName}' },
});

const FADE_MS = 200;

const stylesOf = createThemeStyles(({ colors, spacing }) =>
  StyleSheet.create({
    view: { flex: 1, backgroundColor: colors.backgroundChat },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingStart: spacing.s0200,
      paddingEnd: spacing.s0050,
      borderBottomWidth: 1,
      borderBottomColor: colors.borderBase,
    },
    list: { paddingVertical: spacing.s0100, gap: spacing.s0050 },
    footer: { padding: spacing.s0100, alignItems: 'flex-start' },
  }),
);

export interface ThreadViewProps {
  /** The message that began the thread, if the viewer may see it. */
  parent: ChatEvent | null;
  /**
   * Drawn in the order given, with line.id as the key, so the ids must be unique, the parent's
   * included.
   */
  replies: readonly ChatEvent[];
  highlightMessageId: string | null;
  /**
   * Takes precedence over highlightMessageId. Null and an empty string both mean that no reply is
   * being written.
   */
  replyingToMessageId?: string | null;
  retargetDisplayName: string;
  retargetUserLogin: string;
  /** Points the composer's reply at the thread's root. */
  onRetargetToOp: () => void;
  threadId: string;
  onCloseTracked: (messageId: string) => void;
  onClose: () => void;
  onScroll: () => void;
  renderLine: (line: ChatEvent) => ReactNode;
}

/** Fades the view out and then closes it. A fade that is cut short closes nothing. */
function useClosingFade(onClose: () => void) {
  const reduceMotion = useReduceMotion();
  const [isClosing, setClosing] = useState(false);
  const opacity = useSharedValue(1);
  // Read through a ref so that end stays the same when the caller passes a new onClose. Otherwise
  // each such render would run the effect again and restart the fade.
  const close = useLatestRef(onClose);
  const end = useCallback(
    (isFinished: boolean) => {
      // After an interrupted fade, going back to false runs the effect's cleanup, which makes the
      // view opaque again and allows another attempt.
      if (isFinished) close.current();
      else setClosing(false);
    },
    [close],
  );
  useEffect(() => {
    if (!isClosing) return;
    // Cancelling the animation in the cleanup also calls its callback, as unfinished. This flag
    // keeps that late report from changing the state of a newer fade or of an unmounted view.
    let isCurrent = true;
    const tell = (isFinished: boolean) => {
      if (isCurrent) end(isFinished);
    };
    // The reduced motion setting is already answered by a duration of 0, so Reanimated is told not
    // to apply its own handling on top.
    const fade = {
      duration: reduceMotion ? 0 : FADE_MS,
      easing: Easing.in(Easing.cubic),
      reduceMotion: ReduceMotion.Never,
    };
    // The animation's callback runs on the UI thread, while React state and onClose belong to the
    // React Native thread, so the result is handed over.
    opacity.set(
      withTiming(0, fade, (isFinished) => {
        scheduleOnRN(tell, Boolean(isFinished));
      }),
    );
    return () => {
      isCurrent = false;
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [isClosing, reduceMotion, opacity, end]);
  // Calling start again during a fade changes nothing, since the state is already true.
  return { start: () => setClosing(true), style: useAnimatedStyle(() => ({ opacity: opacity.get() })) };
}

/** Keeps the highlighted message in view while older replies load and the keyboard opens, until the viewer scrolls. */
function useHighlightInView(messageId: string | null) {
  const scroller = useRef<ScrollViewInstance>(null);
  const row = useRef<ViewInstance>(null);
  // The height of the visible part of the list, 0 until the first layout.
  const viewport = useRef(0);
  /** The message from which the viewer has scrolled away. The next one that they answer counts anew. */
  const left = useRef<string | null>(null);
  /** The message that was last shown, and where. */
  const shown = useRef('');
  function show(): void {
    const content = scroller.current?.getInnerViewRef();
    if (!content || left.current === messageId) return;
    // If the highlighted message has no row yet, nothing happens. Once its row loads, the content
    // grows and show runs again.
    row.current?.measureLayout(
      content,
      (_x, top, _width, height) => {
        // Puts the row's lower edge, plus a small gap, at the bottom of the viewport. A row at 500
        // with height 40 in a viewport of 300 gives 240 plus the gap. A row that fits on the first
        // screen gives 0.
        const y = Math.max(0, top + height + spacing.s0100 - viewport.current);
        // The id is part of the place, so another message at the same offset still causes a
        // scroll.
        const place = `${messageId} ${y}`;
        // A reply below it hasn't moved it. A screen reader or a mouse wheel may have scrolled on, without a drag.
        if (place === shown.current) return;
        shown.current = place;
        whenLaidOut(() => scroller.current?.scrollTo({ y, animated: false }));
      },
      noop,
    );
  }
  return {
    row,
    list: {
      ref: scroller,
      onContentSizeChange: show,
      onLayout({ nativeEvent }: LayoutChangeEvent) {
        // Stored before show runs, because the offset is computed from it.
        viewport.current = nativeEvent.layout.height;
        show();
      },
    },
    stop() {
      left.current = messageId;
    },
  };
}

/** A message and all its replies. */
export function ThreadView(props: ThreadViewProps) {
  const { parent, replies, threadId, replyingToMessageId, retargetDisplayName, renderLine } = props;
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const fade = useClosingFade(props.onClose);
  const highlighted = replyingToMessageId || props.highlightMessageId;
  const inView = useHighlightInView(highlighted);
  const rows: ThreadRow[] = [
    ...(parent ? [{ kind: 'parent' as const, line: parent }] : []),
    ...replies.map((line) => ({ kind: 'reply' as const, line })),
  ];
  // A missing parent, or a line that isn't a chat message, counts as not deleted.
  const isParentDeleted = parent !== null && isChatMessage(parent) && parent.deleted;
  // The button appears only while the viewer answers some other message of the thread. It needs a
  // visible parent that isn't deleted and a login to address.
  const canAnswerParent =
    parent &&
    !isParentDeleted &&
    replyingToMessageId &&
    replyingToMessageId !== threadId &&
    props.retargetUserLogin !== '';
  const close = () => {
    props.onCloseTracked(threadId);
    fade.start();
  };
  useCloseOnBack(true, close);
  return (
    <Animated.View style={[styles.view, fade.style]}>
      <View style={styles.header}>
        <Title size="title">{intl.formatMessage(messages.title, { count: replies.length })}</Title>
        <IconButton
          icon={<IconClose size={20} />}
          accessibilityLabel={intl.formatMessage(messages.close)}
          onPress={close}
          testID="chat-thread-close"
        />
      </View>
      <ScrollView
        {...inView.list}
        contentContainerStyle={styles.list}
        onScrollBeginDrag={() => {
          // A scroll made by scrollTo doesn't begin with a drag, so the automatic scrolling never
          // stops itself here.
          inView.stop();
          props.onScroll();
        }}
        keyboardShouldPersistTaps="handled"
      >
        {rows.map((row) => (
          <ThreadRowView
            key={row.line.id}
            ref={row.line.id === highlighted ? inView.row : undefined}
            row={row}
            isReplyHighlighted={row.line.id === highlighted}
            renderLine={renderLine}
          />
        ))}
      </ScrollView>
      {canAnswerParent && (
        <View style={styles.footer}>
          <Button
            size="small"
            variant="secondary"
            onPress={props.onRetargetToOp}
            testID="chat-thread-retarget"
          >
            {intl.formatMessage(messages.replyTo, { displayName: retargetDisplayName })}
          </Button>
        </View>
      )}
    </Animated.View>
  );
}
