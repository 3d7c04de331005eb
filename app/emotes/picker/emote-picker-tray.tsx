import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { emoteDisplayToken } from '#app/chat';
import { defineMessages, focusLayer, type Rect, rememberFocus, useTheme } from '#app/components';
import { TrayContainer } from '#app/components/trays';
import { accessibility, useLatestRef } from '#app/platform';
import { LatencyNode } from '#app/telemetry';
import type { EmoteImageOptions } from '../images';
import type { EmoteSection, SectionEmote } from '../model';
import { buildNavCategories, type RecentEmote, withFrequentlyUsed } from './categories';
import { EmoteGrid } from './emote-grid';
import type { TileSettings } from './emote-tile';
import { type GridGeometry, gridGeometryOf, layOutGrid } from './grid-layout';
import { LoadStatus } from './load-status';
import { EmoteNavBar } from './nav-bar';
import { EmotePreviewMenu } from './preview-menu';
import { type PickerEventSource, usePickerEvents } from './use-picker-events';
import { type GridScrollCallbacks, useSectionNavigation } from './use-section-navigation';

const messages = defineMessages({
  frequentlyUsed: { id: 'EmotePicker.frequentlyUsed', defaultMessage: 'Frequently Used' },
  // For screen readers: the emote went into the message that the viewer is writing.
  inserted: { id: 'EmotePicker.inserted', defaultMessage: '{emote} added to your message' },
  lockedHint: { id: 'EmotePicker.lockedHint', defaultMessage: 'Locked. Shows how to unlock this emote.' },
});

/** What a host that resizes the tray, or lays chrome over it, passes to it. */
export interface EmoteTrayFrameProps extends GridScrollCallbacks {
  /** Keeps the first rows clear of the host's chrome. */
  contentInsetTop?: number;
  /** Called after an insertion, since a large sheet covers the draft. */
  collapseSheet?(): void;
  /** Whether the host shows something in place of the tray, which stays mounted. */
  isHidden?: boolean;
}

/** The view that unlocks an emote. The caller keeps which one, because a rotation can replace the tray. */
interface Unlocking {
  emoteId: string | null;
  setEmoteId(emoteId: string | null): void;
  renderView(emote: SectionEmote, close: () => void): ReactNode;
}

export interface EmotePickerTrayProps extends PickerEventSource, EmoteTrayFrameProps {
  sections: readonly EmoteSection[];
  recents: readonly RecentEmote[];
  status: 'loading' | 'failed' | 'ready';
  onRetry(): void;
  /** How the emotes' images are rendered. Keep the object stable: a new one re-renders every tile. */
  render: EmoteImageOptions;
  onSelectEmote(displayToken: string, emoteId: string): void;
  onOpenKeyboard?(): void;
  onBackspace?(): void;
  /** Needed where the sections hold locked emotes. */
  unlocking?: Unlocking;
  /** Rendered between the grid and the navigation bar. */
  notice?: ReactNode;
  /** Rendered after the tabs in the navigation bar. */
  navAccessory?: ReactNode;
}

/** A page over the grid. It takes a browser's keyboard focus, and gives it back to the pressed emote. */
function CoveringPage({ insetTop, children }: { insetTop: number; children: ReactNode }) {
  const { colors } = useTheme();
  const page = useRef<HostInstance>(null);
  useEffect(() => {
    const returnFocus = rememberFocus();
    focusLayer(page.current);
    return returnFocus;
  }, []);
  return (
    <View
      ref={page}
      tabIndex={-1}
      style={[StyleSheet.absoluteFill, { paddingTop: insetTop, backgroundColor: colors.backgroundBase }]}
    >
      {children}
    </View>
  );
}

/** The emote keyboard: a grid of sections over a navigation bar. Fills its parent. */
export function EmotePickerTray(props: EmotePickerTrayProps) {
  const { recents, render, status, contentInsetTop = 0 } = props;
  const { formatMessage } = useIntl();
  const latest = useLatestRef(props);
  const sections = useMemo(
    () =>
      status === 'ready'
        ? withFrequentlyUsed(recents, props.sections, formatMessage(messages.frequentlyUsed))
        : [],
    [status, recents, props.sections, formatMessage],
  );
  const events = usePickerEvents(props, sections);

  const [geometry, setGeometry] = useState<GridGeometry | null>(null);
  function onLayout({ nativeEvent }: LayoutChangeEvent): void {
    const next = gridGeometryOf(nativeEvent.layout.width);
    setGeometry((last) => (last?.numColumns === next.numColumns && last.gap === next.gap ? last : next));
  }
  const numColumns = geometry?.numColumns;
  const layout = useMemo(
    () => layOutGrid(numColumns ? sections : [], numColumns ?? 1),
    [sections, numColumns],
  );
  const navigation = useSectionNavigation(layout, props);

  const [preview, setPreview] = useState<{ emote: SectionEmote; anchor: Rect | null } | null>(null);
  if (props.isHidden && preview) setPreview(null);
  const { emoteId: unlockingId = null, setEmoteId: setUnlockingId, renderView } = props.unlocking ?? {};
  // The view closes once its emote is unlocked. A hidden one would take the phone's back button.
  const unlocking = unlockingId && !props.isHidden && findLocked(sections, unlockingId);

  const select = useCallback(
    (emote: SectionEmote) => {
      setPreview(null);
      if (emote.locked) {
        // Brings back the palette's tabs, for which the unlock view leaves room.
        latest.current.onCategoryJump?.();
        return latest.current.unlocking?.setEmoteId(emote.id);
      }
      const token = emoteDisplayToken(emote.token);
      latest.current.onSelectEmote(token, emote.id);
      accessibility().announce(formatMessage(messages.inserted, { emote: token }));
      events.trackTap(emote);
      latest.current.collapseSheet?.();
    },
    [latest, events, formatMessage],
  );
  const tiles = useMemo<TileSettings>(
    () => ({
      render,
      lockedHint: formatMessage(messages.lockedHint),
      onPress: select,
      onLongPress(emote) {
        setPreview({ emote, anchor: null });
        events.trackLongPress(emote);
      },
      onAnchorMeasured: (anchor) => setPreview((open) => open && { ...open, anchor }),
    }),
    [render, formatMessage, select, events],
  );

  return (
    <LatencyNode name="EmotePickerTray" isNonCritical ready={status !== 'loading'}>
      <TrayContainer
        fillHeight
        flush
        hideTopBorder
        scrollable={false}
        footer={
          !unlocking && (
            <>
              {props.notice}
              <EmoteNavBar
                categories={buildNavCategories(sections)}
                activeKey={navigation.activeKey}
                onPressTab={navigation.jumpTo}
                onOpenKeyboard={props.onOpenKeyboard}
                onBackspace={props.onBackspace}
                accessory={props.navAccessory}
              />
            </>
          )
        }
        overlay={
          preview && (
            <EmotePreviewMenu
              {...preview}
              insetTop={contentInsetTop}
              render={render}
              onSelect={select}
              onDismiss={() => setPreview(null)}
            />
          )
        }
        testID="emote-picker-tray"
      >
        {/* The grid stays mounted under the unlock view, and so keeps its place. */}
        <View
          style={styles.fill}
          onLayout={onLayout}
          aria-hidden={Boolean(unlocking)}
          {...{ inert: Boolean(unlocking) }}
        >
          {status !== 'ready' && <LoadStatus hasFailed={status === 'failed'} onRetry={props.onRetry} />}
          {status === 'ready' && geometry && (
            <EmoteGrid
              items={layout.items}
              gap={geometry.gap}
              tiles={tiles}
              contentInsetTop={contentInsetTop}
              listRef={navigation.listRef}
              focusSectionKey={navigation.focusSectionKey}
              reportFocusNode={navigation.reportFocusNode}
              onScroll={navigation.onScroll}
              onScrollBeginDrag={navigation.onScrollBeginDrag}
            />
          )}
        </View>
        {unlocking && (
          <CoveringPage insetTop={contentInsetTop}>
            {renderView?.(unlocking, () => setUnlockingId?.(null))}
          </CoveringPage>
        )}
      </TrayContainer>
    </LatencyNode>
  );
}

const findLocked = (sections: readonly EmoteSection[], emoteId: string) =>
  sections
    .find(({ category }) => category === 'current_channel')
    ?.emotes.find(({ id, locked }) => locked && id === emoteId);

const styles = StyleSheet.create({ fill: { flex: 1 } });
