import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { memo, useCallback, useLayoutEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { CoreInteractive, CoreText, lazyComponent, spacing, ThemeRegion } from '#app/components';
import { useBlockedUsers } from '#app/graphql/viewer';
import { clock, usePlatform, useScreenReaderEnabled } from '#app/platform';
import { createScrollTracker, forgetMomentum } from '../../chat/transcript';
import { usePillStyle } from '../../dvr/bar';
import type { ReplayLine } from '../data';
import { ReplayLineRow } from './line-row';
import { messages } from './messages';
import type { Replay } from './replay';
import { type ReplaySource, useReplay } from './use-replay';

const MessageOptions = lazyComponent(async () => (await import('./message-options')).MessageOptions);

const TEST_ID = 'corvale-chat-replay';
const ESTIMATED_ROW_HEIGHT = 32;
const PAST_THE_END = 1e6;
const WITHOUT_ANIMATION = { animated: false };
/** Farther than any line of the replay is from the viewport. */
const ALL_LINES = 20_000;

const keyOf = ({ id }: ReplayLine) => id;

interface CorvaleChatReplayProps {
  source: ReplaySource;
  channelId: string;
}

/** A past broadcast's chat, replayed with the playhead. It waits for the viewer's block list. */
export const CorvaleChatReplay = memo(function CorvaleChatReplay(props: CorvaleChatReplayProps) {
  const { isLoggedIn } = usePlatform().session;
  const { ids, isSettled } = useBlockedUsers(isLoggedIn);
  return isSettled ? <RunningReplay {...props} blockedUserIds={ids} /> : null;
});

function RunningReplay(props: CorvaleChatReplayProps & { blockedUserIds: ReadonlySet<string> }) {
  const replay = useReplay(props.source, props.blockedUserIds);
  const [options, setOptions] = useState<{ line: ReplayLine; visible: boolean } | null>(null);
  const openOptions = useCallback((line: ReplayLine) => setOptions({ line, visible: true }), []);
  return (
    <>
      <ThemeRegion theme="overlay" style={styles.replay} pointerEvents="box-none" testID={TEST_ID}>
        <ReplayList replay={replay} onOverflow={openOptions} />
      </ThemeRegion>
      {options && (
        <MessageOptions
          {...options}
          channelId={props.channelId}
          onClose={() => setOptions({ ...options, visible: false })}
        />
      )}
    </>
  );
}

function ReplayList({ replay, onOverflow }: { replay: Replay; onOverflow(line: ReplayLine): void }) {
  const { formatMessage } = useIntl();
  const { lines, isPaused, hasFailed } = useStore(replay.store);
  const pill = usePillStyle();
  const list = useRef<LegendListRef>(null);
  const [tracker] = useState(createScrollTracker);
  const isScreenReaderOn = useScreenReaderEnabled();

  useLayoutEffect(() => {
    if (isPaused) return;
    tracker.armEndCheck(clock().monotonic());
    void list.current?.scrollToEnd(WITHOUT_ANIMATION);
  }, [isPaused, tracker]);

  /**
   * Whether the list has only followed its end. When a rotation makes its rows lower, it scrolls up before the phone has the
   * content's new height.
   */
  function isAtNewEnd({ contentOffset, layoutMeasurement }: NativeScrollEvent): boolean {
    const { contentLength = Number.POSITIVE_INFINITY } = list.current?.getState() ?? {};
    return contentOffset.y + layoutMeasurement.height > contentLength - 1;
  }

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const { action } = tracker.onScroll(
      {
        offset: contentOffset.y,
        contentHeight: contentSize.height,
        viewportHeight: layoutMeasurement.height,
      },
      { isPaused, isScreenReaderOn, now: clock().monotonic() },
    );
    if (action === 'pause' && isAtNewEnd(nativeEvent)) return;
    if (action === 'jump') void list.current?.scrollToEnd(WITHOUT_ANIMATION);
    else if (action) replay.setPaused(action === 'pause');
  }
  const renderItem = useCallback(
    ({ item }: { item: ReplayLine }) => (
      <ReplayLineRow line={item} onOverflow={onOverflow} testID={`${TEST_ID}-line-${item.id}`} />
    ),
    [onOverflow],
  );

  if (lines.length === 0) {
    return (
      <View style={styles.empty} pointerEvents="none" testID={`${TEST_ID}-empty`}>
        <CoreText color="overlay-alt" textAlign="center" overMediaShadow>
          {formatMessage(hasFailed ? messages.failed : messages.empty)}
        </CoreText>
      </View>
    );
  }
  return (
    <>
      <LegendList
        ref={list}
        style={styles.list}
        data={lines}
        keyExtractor={keyOf}
        renderItem={renderItem}
        recycleItems={false}
        estimatedItemSize={ESTIMATED_ROW_HEIGHT}
        // A screen reader would lose its place with the line that it is at.
        drawDistance={isScreenReaderOn ? ALL_LINES : undefined}
        initialScrollOffset={PAST_THE_END}
        alignItemsAtEnd
        maintainScrollAtEnd={!isPaused && WITHOUT_ANIMATION}
        maintainScrollAtEndThreshold={Number.MAX_SAFE_INTEGER}
        showsVerticalScrollIndicator={false}
        // On an iPhone, a tap on the clock would take it away from the newest line.
        scrollsToTop={false}
        onScroll={onScroll}
        onScrollBeginDrag={() => {
          forgetMomentum(list.current);
          tracker.setDragging(true);
        }}
        onScrollEndDrag={() => tracker.setDragging(false)}
        onMomentumScrollBegin={() => tracker.setCoasting(true)}
        onMomentumScrollEnd={() => {
          forgetMomentum(list.current);
          tracker.setCoasting(false);
        }}
      />
      {isPaused && (
        <CoreInteractive
          onPress={() => replay.setPaused(false)}
          hitSlop={spacing.s0100}
          style={[pill, styles.latest]}
          testID={`${TEST_ID}-jump-to-latest`}
        >
          <CoreText bold>{formatMessage(messages.latest)}</CoreText>
        </CoreInteractive>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  replay: { flex: 1, backgroundColor: 'transparent' },
  list: { flex: 1, minHeight: 0 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  latest: { position: 'absolute', bottom: spacing.s0100, alignSelf: 'center' },
});
