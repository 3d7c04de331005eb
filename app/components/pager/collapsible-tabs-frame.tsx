import { type ComponentProps, type ReactNode, useLayoutEffect, useReducer, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { Place, useReduceMotion } from '#app/platform';
import { Tabs, type TabsProps } from '../controls';
import { useTheme } from '../theme';
import type { HeaderCollapse } from './header-collapse';
import { HeaderScrollArea } from './header-scroll-area';
import { expandOnFocusProps } from './header-scroll-props';
import { TabPager } from './tab-pager';
import { useTabsHeaderState } from './tabs-header-state';
import { TabsHeaderProvider, TabsPanelIndexProvider } from './tabs-panel';

export interface CollapsibleTabsFrameProps extends Pick<TabsProps, 'tabs' | 'activeIndex' | 'onChange'> {
  /** Renders a tab's panel. Called once the tab has been shown; its panel then stays mounted. */
  renderPanel(index: number): ReactNode;
  /** The content above the tab row, which scrolls away with the active panel. */
  header: ReactNode;
  rowAccessory?: ReactNode;
  /** Content that stays pinned below the tab row. */
  subHeader?: ReactNode;
  scrollableTabs?: boolean;
  forceCollapsed?: boolean;
  onCollapsedChange?(collapsed: boolean): void;
  /** The space to keep free on both sides of the tabs and panels, such as a notch's. The header has the full width. */
  sideInset?: number;
  /** The space above the header that is kept for `topOverlay`. */
  top?: number;
  /** The page's top bar. */
  topOverlay?: ReactNode;
  /** The colour that fades in behind `topOverlay` as the header collapses. */
  topOverlayCollapsedBackgroundColor?: string;
  /** Content that fades in behind `topOverlay` as the header collapses. */
  topOverlayCollapsedContent?: ReactNode;
  testID: string;
}

/**
 * The layer with the header and the tabs. The native driver moves it without a render, but a phone looks for a press where
 * the layer was last rendered. So it renders again wherever it comes to rest.
 */
function PinnedLayer({
  collapse,
  ...props
}: ComponentProps<typeof Animated.View> & { collapse: HeaderCollapse }) {
  const [, renderAgain] = useReducer((count: number) => count + 1, 0);
  useLayoutEffect(() => collapse.onRest(renderAgain), [collapse]);
  return <Animated.View {...props} />;
}

/** A page of swipeable tabs under one collapsing header. Each panel joins in with `useTabsPanelScroll`. */
export function CollapsibleTabsFrame({
  tabs,
  activeIndex,
  onChange,
  renderPanel,
  header,
  rowAccessory,
  subHeader,
  scrollableTabs,
  forceCollapsed = false,
  onCollapsedChange,
  sideInset = 0,
  top = 0,
  topOverlay,
  topOverlayCollapsedBackgroundColor,
  topOverlayCollapsedContent,
  testID,
}: CollapsibleTabsFrameProps) {
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  const state = useTabsHeaderState({ activeIndex, forceCollapsed, onCollapsedChange });
  const { context, translateY, collapseProgress } = state;

  const [shown, setShown] = useState<readonly number[]>([activeIndex]);
  if (!shown.includes(activeIndex)) setShown([...shown, activeIndex]);
  const [move, setMove] = useState({ from: activeIndex, to: activeIndex });
  if (move.to !== activeIndex) setMove({ from: move.to, to: activeIndex });

  function reveal(first: number, last: number): void {
    for (const index of [first, last]) {
      context.collapse.reveal(index);
      setShown((before) => (before.includes(index) ? before : [...before, index]));
    }
  }

  return (
    <View style={styles.viewport} onLayout={onHeight(state.onViewportHeight)} testID={`${testID}-viewport`}>
      {/* In the order of reading, which screen readers and the Tab key follow; `zIndex` stacks the layers. */}
      {topOverlay && (
        <View style={[styles.layer, styles.top]} pointerEvents="box-none">
          {/* Takes the taps in the bar, which would otherwise press the header's buttons that have scrolled under it. */}
          {collapseProgress && (
            <HeaderScrollArea collapse={context.collapse} style={StyleSheet.absoluteFill}>
              <Animated.View
                style={[
                  StyleSheet.absoluteFill,
                  { backgroundColor: topOverlayCollapsedBackgroundColor, opacity: collapseProgress },
                ]}
                aria-hidden
                testID={`${testID}-collapsed`}
              >
                {topOverlayCollapsedContent}
              </Animated.View>
            </HeaderScrollArea>
          )}
          {topOverlay}
        </View>
      )}
      <PinnedLayer
        collapse={context.collapse}
        style={[
          styles.layer,
          { top, backgroundColor: colors.backgroundBody },
          translateY && { transform: [{ translateY }] },
        ]}
        onLayout={onHeight((height) => state.onBlockHeight(height + top))}
        testID={`${testID}-pinned`}
      >
        <HeaderScrollArea collapse={context.collapse}>
          <View
            onLayout={onHeight(state.onHeaderHeight)}
            {...expandOnFocusProps(context.collapse)}
            testID={`${testID}-header`}
          >
            {header}
          </View>
          <View style={{ marginHorizontal: sideInset }}>
            <View style={styles.row}>
              <View style={styles.tabs}>
                <Tabs
                  tabs={tabs}
                  activeIndex={activeIndex}
                  onChange={onChange}
                  scrollable={scrollableTabs}
                  testID={`${testID}-tabs`}
                />
              </View>
              {rowAccessory}
            </View>
            {subHeader}
          </View>
        </HeaderScrollArea>
      </PinnedLayer>
      <TabsHeaderProvider value={context}>
        {state.insetTop > 0 && (
          <View style={[styles.panels, { marginHorizontal: sideInset }]}>
            <TabPager
              pages={tabs.map(({ key }, index) => ({
                key,
                element: shown.includes(index) && (
                  <Place isInFront={index === activeIndex}>
                    <TabsPanelIndexProvider value={index}>{renderPanel(index)}</TabsPanelIndexProvider>
                  </Place>
                ),
              }))}
              activePage={activeIndex}
              // Sliding across other tabs would mount them and start their requests.
              isAnimated={!reduceMotion && Math.abs(move.to - move.from) === 1}
              // A tab that is empty, or still loading, holds no control.
              isFocusable
              scrollsToTop={false}
              onPageSettled={onChange}
              onVisiblePagesChange={reveal}
              testID={`${testID}-pager`}
            />
          </View>
        )}
      </TabsHeaderProvider>
    </View>
  );
}

/** An `onLayout` that reports the height, except while the screen is hidden and everything measures zero. */
const onHeight =
  (report: (height: number) => void) =>
  ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (layout.width > 0) report(layout.height);
  };

const styles = StyleSheet.create({
  viewport: { flex: 1, overflow: 'hidden' },
  layer: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 1 },
  top: { zIndex: 2 },
  row: { flexDirection: 'row', alignItems: 'center' },
  tabs: { flex: 1 },
  panels: { flex: 1 },
});
