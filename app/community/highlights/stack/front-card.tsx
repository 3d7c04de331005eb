import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { createThemeStyles, useTheme } from '#app/components';
import { useCrashAnimationTrail } from '#app/telemetry';
import {
  CARD_INSET_PX,
  CARD_MIN_HEIGHT_PX,
  HighlightBarSlotContext,
  type HighlightBarSpec,
  HighlightChrome,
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
import { useCompactCountdownAnchor } from './compact-countdown';
import { CompactHighlightHeader } from './compact-header';

const TEST_ID = 'community-highlight';

interface FrontCardProps {
  front: HighlightItem;
  registration: LocalizedHighlightRegistration;
  registry: HighlightRegistry;
  isCompact: boolean;
}

/** The stack's one visible card: a one-line header while compact and collapsed, otherwise the kind's renderer. */
export function FrontCard({ front, registration, registry, isCompact }: FrontCardProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  useCrashAnimationTrail('stack_card');
  const card = useHighlightRendererProps(front, registration);
  const isOneLine = isCompact && !front.expanded;
  const countdown = useCompactCountdownAnchor(front, registry, isOneLine);
  if (!isOneLine) return <FullCard card={card} registration={registration} />;
  return (
    <View style={[styles.frame, styles.clipped]}>
      <CompactHighlightHeader
        eventType={front.event.type}
        compactTitle={registration.compactTitle?.(front, intl)}
        onExpand={card.onToggleExpanded}
      />
      {countdown && <HighlightProgressBar {...countdown} />}
    </View>
  );
}

type BarStore = StoreApi<HighlightBarSpec | null>;

/** Holds the bar that a card publishes. It is a store, because publishing must not re-render the card. */
function createBarSlot() {
  const store: BarStore = createStore<HighlightBarSpec | null>(() => null);
  return { store, setBar: (bar: HighlightBarSpec | null) => store.setState(bar, true) };
}

function FullCard({
  card,
  registration,
}: { card: HighlightRendererProps } & Pick<FrontCardProps, 'registration'>) {
  const { highlight, expanded, expandable, onToggleExpanded } = card;
  const styles = stylesOf(useTheme());
  const [barSlot] = useState(createBarSlot);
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
        testID={`${TEST_ID}-body-scroll`}
      >
        <TapArea
          onPress={expandsOnTap ? onToggleExpanded : undefined}
          style={[styles.content, !isFullBleed && styles.inset]}
          testID={expandsOnTap ? `${TEST_ID}-expand-target` : undefined}
        >
          <HighlightBarSlotContext value={barSlot}>
            <HostChromeContext value={hasHostChrome}>
              <HighlightHeaderProvider expandable={expandable} onToggleExpanded={onToggleExpanded}>
                <registration.renderer {...card} />
              </HighlightHeaderProvider>
            </HostChromeContext>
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
      <View style={styles.foot}>
        <PublishedBar store={barSlot.store} />
      </View>
    </View>
  );
}

function PublishedBar({ store }: { store: BarStore }) {
  const bar = useStore(store);
  return bar && <HighlightProgressBar {...bar} />;
}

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
    foot: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'flex-end',
      borderRadius: radii.large,
      overflow: 'hidden',
      pointerEvents: 'none',
    },
  }),
);
