import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { createThemeStyles, FADE_OUT, GradientScrim, throttledScroll, useTheme } from '#app/components';
import { useLatestRef } from '#app/platform';
import { useCrashAnimationTrail } from '#app/telemetry';
import {
  CARD_INSET_PX,
  CARD_MIN_HEIGHT_PX,
  HighlightBarSlotContext,
  type HighlightBarSpec,
  HighlightChrome,
  HighlightFootSlotContext,
  HighlightHeaderProvider,
  HighlightProgressBar,
  HostChromeContext,
  TapArea,
} from '../card';
import {
  ChromeThemeRegionWrapper,
  type HighlightRegistry,
  type HighlightRendererProps,
  type LocalizedHighlightRegistration,
  resolveHighlightFlag,
  useHighlightRendererProps,
} from '../registry';
import type { HighlightItem } from '../store';
import type { HighlightStackProps } from './highlight-stack';
import { HighlightLine } from './line';

const TEST_ID = 'community-highlight';

interface FrontCardProps {
  front: HighlightItem;
  registration: LocalizedHighlightRegistration;
  registry: HighlightRegistry;
  isCompact: boolean;
  onHeight: HighlightStackProps['onHeight'];
}

/** The stack's front card: one line while compact and collapsed, otherwise the kind's renderer. */
export function FrontCard({ front, registration, registry, isCompact, onHeight }: FrontCardProps) {
  useCrashAnimationTrail('stack_card');
  const card = useHighlightRendererProps(front, registration);
  if (isCompact && !front.expanded)
    return <HighlightLine highlight={front} registry={registry} onExpand={card.onToggleExpanded} />;
  return <FullCard card={card} registration={registration} onHeight={onHeight} />;
}

type BarStore = StoreApi<HighlightBarSpec | null>;
type FootStore = StoreApi<{ foot: ReactNode }>;

/** Holds what a card publishes. These are stores, because publishing must not re-render the card. */
function createSlots() {
  const bar: BarStore = createStore<HighlightBarSpec | null>(() => null);
  const foot: FootStore = createStore<{ foot: ReactNode }>(() => ({ foot: null }));
  return {
    bar,
    foot,
    barSlot: { setBar: (spec: HighlightBarSpec | null) => bar.setState(spec, true) },
    setFoot: (content: ReactNode) => foot.setState({ foot: content }),
  };
}

/** Reports the height that the card would take if it had the room: that of its content, which scrolls, and of its foot. */
function useWantedHeight(expanded: boolean, onHeight: HighlightStackProps['onHeight']) {
  // No state, so that a card which only grows doesn't render again.
  const heights = useRef({ content: 0, foot: 0 });
  function report(): void {
    const { content, foot } = heights.current;
    onHeight?.(expanded ? content + foot : content, expanded);
  }
  const latestReport = useLatestRef(report);
  // The card's size may be the same when it opens.
  useEffect(() => {
    if (expanded) latestReport.current();
  }, [expanded, latestReport]);
  return {
    onContentSizeChange(_width: number, height: number) {
      heights.current.content = height;
      report();
    },
    onFootLayout({ nativeEvent }: LayoutChangeEvent) {
      heights.current.foot = nativeEvent.layout.height;
      // Only an expanded card has a foot. It goes before the folded card's content has been measured.
      if (expanded) report();
    },
  };
}

/** Whether an expanded card has more to read below what its room shows. */
function useHasMoreBelow() {
  const scroll = useRef({ content: 0, room: 0, offset: 0 });
  const [hasMore, setHasMore] = useState(false);
  function follow(change: Partial<typeof scroll.current>): void {
    const { content, room, offset } = Object.assign(scroll.current, change);
    setHasMore(content - room - offset > 1);
  }
  return { hasMore, follow };
}

function FullCard({
  card,
  registration,
  onHeight,
}: { card: HighlightRendererProps } & Pick<FrontCardProps, 'registration' | 'onHeight'>) {
  const { highlight, expanded, expandable, onToggleExpanded } = card;
  const theme = useTheme();
  const { colors } = theme;
  const styles = stylesOf(theme);
  const [slots] = useState(createSlots);
  const { onContentSizeChange, onFootLayout } = useWantedHeight(expanded, onHeight);
  const { hasMore, follow } = useHasMoreBelow();
  const hasHostChrome = !resolveHighlightFlag(registration.ownsChrome, highlight);
  const isFullBleed = resolveHighlightFlag(registration.fullBleed, highlight);
  const mayOverhang = resolveHighlightFlag(registration.roundsOwnContent, highlight);
  const expandsOnTap = expandable && !expanded;
  return (
    <View style={[styles.frame, !mayOverhang && styles.clipped]}>
      <ScrollView
        style={[styles.body, !expanded && mayOverhang && styles.overhanging]}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={expanded}
        onContentSizeChange={(width, height) => {
          onContentSizeChange(width, height);
          follow({ content: height });
        }}
        onLayout={({ nativeEvent }) => follow({ room: nativeEvent.layout.height })}
        {...throttledScroll(({ nativeEvent }) => follow({ offset: nativeEvent.contentOffset.y }), 100)}
        testID={`${TEST_ID}-body-scroll`}
      >
        <TapArea
          onPress={expandsOnTap ? onToggleExpanded : undefined}
          style={[styles.content, !isFullBleed && styles.inset]}
          testID={expandsOnTap ? `${TEST_ID}-expand-target` : undefined}
        >
          <HighlightBarSlotContext value={slots.barSlot}>
            <HighlightFootSlotContext value={slots.setFoot}>
              <HostChromeContext value={hasHostChrome}>
                <HighlightHeaderProvider expandable={expandable} onToggleExpanded={onToggleExpanded}>
                  <registration.renderer {...card} />
                </HighlightHeaderProvider>
              </HostChromeContext>
            </HighlightFootSlotContext>
          </HighlightBarSlotContext>
        </TapArea>
        {hasHostChrome && (
          <View style={styles.chrome}>
            <ChromeThemeRegionWrapper highlightID={highlight.id} testID={`${TEST_ID}-chrome-theme`}>
              <HighlightChrome {...card} />
            </ChromeThemeRegionWrapper>
          </View>
        )}
      </ScrollView>
      <View onLayout={onFootLayout}>
        {expanded && hasMore && (
          <View style={footStyles.fade}>
            <GradientScrim color={colors.backgroundElevation1} stops={FADE_OUT} />
          </View>
        )}
        <PublishedFoot store={slots.foot} />
      </View>
      <View style={styles.barFrame}>
        <PublishedBar store={slots.bar} />
      </View>
    </View>
  );
}

function PublishedFoot({ store }: { store: FootStore }) {
  const { foot } = useStore(store);
  return foot && <View style={footStyles.foot}>{foot}</View>;
}

function PublishedBar({ store }: { store: BarStore }) {
  const bar = useStore(store);
  return bar && <HighlightProgressBar {...bar} />;
}

const footStyles = StyleSheet.create({
  foot: { padding: CARD_INSET_PX },
  fade: { position: 'absolute', bottom: '100%', start: 0, end: 0, height: 20, pointerEvents: 'none' },
});

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    frame: {
      flexShrink: 1,
      minHeight: 0,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundElevation1,
    },
    clipped: { overflow: 'hidden' },
    body: { flexGrow: 0 },
    // A browser's scroll view sets each axis, which wins over the shorthand.
    overhanging: {
      overflow: 'visible',
      ...(Platform.OS === 'web' && { overflowX: 'visible', overflowY: 'visible' }),
    },
    content: { minHeight: CARD_MIN_HEIGHT_PX },
    inset: { padding: CARD_INSET_PX },
    chrome: { position: 'absolute', top: CARD_INSET_PX, end: CARD_INSET_PX, pointerEvents: 'box-none' },
    // Lies over the whole card to round the bar's corners, also where the card itself isn't clipped.
    barFrame: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'flex-end',
      borderRadius: radii.large,
      overflow: 'hidden',
      pointerEvents: 'none',
    },
  }),
);
