import { useCallback, useEffect, useId, useLayoutEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Dimensions, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasHostView } from '#app/host';
import { clock, keyboard, useLatestRef } from '#app/platform';
import { useShown } from '../attention';
import { DoubleTapShield } from '../core';
import { MeasurementRootProvider, useMovableMeasurementRoot } from '../overlays/measurement-root';
import { messages } from '../overlays/messages';
import { OverlayProvider } from '../overlays/overlay-portal';
import { SnackbarSurface } from '../overlays/snackbar-provider';
import { radii, spacing, useTheme } from '../theme';
import type { BottomSheetProps, SheetLifecycle } from './bottom-sheet-props';
import { NATIVE_SHEET, type NativeSheetCommands, NativeSheetView } from './native-sheet-view';
import { BottomSheetHeader } from './sheet-header';
import { BORDER_WIDTH_DEFAULT, HIGHEST_DETENT, MAX_SHEET_WIDTH } from './sheet-panel';

const MEASURE_DELAY_MS = 100;

const styles = StyleSheet.create({
  // The host shows it in a window of its own, so it takes no room from the screen behind.
  sheet: { position: 'absolute' },
  content: { paddingHorizontal: spacing.s0200 },
  body: { flexGrow: 1 },
  fixed: { flexShrink: 1 },
});

type Orientation = 'landscape' | 'portrait';

/** Remembers the measured height per orientation, ignoring those measured with the keyboard up or while hidden. */
export function useHeightByOrientation() {
  const [heights, setHeights] = useState<Partial<Record<Orientation, number>>>({});
  const timer = useRef<unknown>(null);
  useEffect(() => () => clock().clearTimeout(timer.current), []);
  const report = useCallback((value: number) => {
    clock().clearTimeout(timer.current);
    timer.current = clock().setTimeout(() => {
      if (value === 0 || keyboard().isVisible()) return;
      const { width, height } = Dimensions.get('window');
      const orientation = width > height ? 'landscape' : 'portrait';
      setHeights((before) => (before[orientation] === value ? before : { ...before, [orientation]: value }));
    }, MEASURE_DELAY_MS);
  }, []);
  return { heights, report };
}

type NativeBottomSheetProps = Omit<
  BottomSheetProps,
  'avoidKeyboard' | 'renderAsAboveBreakpoint' | 'breakpointCondition' | 'sideWidth'
> &
  SheetLifecycle & { onPresentRefused: () => void };

function PresentedSheet(props: NativeBottomSheetProps & { onGone: () => void }) {
  const { visible, title, headerActionsEnd, initialDetent, accessibilityLabel = title, testID } = props;
  const { resizable = true, scrollable = true, dismissOnDrag = true } = props;
  const theme = useTheme();
  const { formatMessage } = useIntl();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const sheetKey = useId();
  const sheet = useRef<NativeSheetCommands>(null);
  const latest = useLatestRef(props);
  /** What the host's sheet is doing. */
  const phase = useRef<'closed' | 'open' | 'closing'>('closed');
  const [root, moveRoot] = useMovableMeasurementRoot();
  const { heights, report } = useHeightByOrientation();
  useShown('layer', visible);

  /** Presents a closed sheet if it is wanted, else reports that it has closed. */
  const settle = useCallback(
    (isWanted: boolean) => {
      if (phase.current !== 'closed') return;
      if (!isWanted) {
        latest.current.onGone();
        latest.current.onClosed();
      } else if (sheet.current) {
        phase.current = 'open';
        sheet.current.present(0);
      }
      // In a hidden `Activity` there is no ref. The effect runs again when it shows.
    },
    [latest],
  );
  const [disappearances, setDisappearances] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a sheet that has gone may still be wanted
  useEffect(() => settle(visible), [visible, disappearances, settle]);
  // A hidden `Activity` doesn't hide the host's sheet. In a layout effect, because the ref is gone before passive cleanups.
  useLayoutEffect(() => {
    if (!visible) return;
    return () => {
      if (phase.current !== 'open') return;
      phase.current = 'closing';
      sheet.current?.dismiss();
    };
  }, [visible]);

  /** A dismissal that the app didn't ask for came from the viewer. */
  function closeForViewer(): void {
    if (phase.current !== 'open') return;
    phase.current = 'closing';
    latest.current.onDismiss();
    latest.current.onClose();
  }

  const limit = (props.maximumDetent ?? HIGHEST_DETENT) / 100;
  const content = heights[width > height ? 'landscape' : 'portrait'];
  const opening =
    initialDetent === undefined ? Math.min(limit, (content ?? height / 2) / height) : initialDetent / 100;
  const isResizable = resizable && initialDetent !== undefined && opening < limit;
  const highest = height * (initialDetent === undefined || isResizable ? limit : opening);
  const maxWidth = Math.min(width, MAX_SHEET_WIDTH);
  const hasTitle = title !== undefined || headerActionsEnd !== undefined;
  const bodyEnd = props.bodyExtendsBelowSafeArea ? 0 : Math.max(bottom, spacing.s0200);
  return (
    <NativeSheetView
      ref={sheet}
      sheetKey={sheetKey}
      detents={isResizable ? [opening, limit] : [opening]}
      initialDetentIndex={0}
      insetAdjustment="never"
      maxContentHeight={height - top}
      maxContentWidth={maxWidth}
      cornerRadius={radii.extraExtraLarge}
      border={{ width: BORDER_WIDTH_DEFAULT, color: theme.colors.borderBase }}
      grabber={dismissOnDrag || isResizable}
      grabberOptions={{ color: theme.colors.borderRegion }}
      draggable={dismissOnDrag || isResizable}
      dimmed
      backgroundColor={theme.colors.backgroundBody}
      interfaceStyle={theme.appearance}
      scrollable={scrollable}
      scrollableOptions={{ bottomInset: bodyEnd }}
      header={
        (hasTitle || props.header) && (
          <>
            {hasTitle && (
              <View style={styles.content}>
                <BottomSheetHeader
                  title={title}
                  titleAlignment={props.titleAlignment}
                  onBack={props.onBack}
                  actionsEnd={headerActionsEnd}
                  testID={testID}
                />
              </View>
            )}
            {props.header}
          </>
        )
      }
      accessibilityOptions={{ label: accessibilityLabel ?? formatMessage(messages.panel) }}
      testID={testID}
      style={[
        styles.sheet,
        {
          width: maxWidth,
          minHeight: initialDetent === undefined ? 0 : highest,
          maxHeight: scrollable ? undefined : highest,
        },
      ]}
      onLayout={({ nativeEvent }) => report(nativeEvent.layout.height)}
      onPresentRefused={() => {
        phase.current = 'closed';
        props.onGone();
        props.onPresentRefused();
      }}
      onPositionChange={moveRoot}
      onWillDismiss={closeForViewer}
      onDidDismiss={() => {
        closeForViewer();
        phase.current = 'closed';
        // Some hosts send both events at once, and `visible` only changes with the next render.
        if (latest.current.visible) setDisappearances((count) => count + 1);
        else settle(false);
      }}
    >
      <MeasurementRootProvider root={root}>
        <SnackbarSurface>
          <OverlayProvider isWindow>
            <View
              // An impatient viewer still taps as the sheet slides away, and would buy a second time.
              pointerEvents={visible ? 'auto' : 'none'}
              style={[styles.content, styles.body, !scrollable && styles.fixed, { paddingBottom: bodyEnd }]}
            >
              {props.children}
              {/* As in the app's own sheet: a double tap on "Subscribe" would buy an offer. */}
              <DoubleTapShield isOpenedByTap />
            </View>
            {props.overlay}
          </OverlayProvider>
        </SnackbarSurface>
      </MeasurementRootProvider>
    </NativeSheetView>
  );
}

/** The sheet backed by the native view. Renders nothing, not even its content, while closed. */
export function NativeBottomSheet(props: NativeBottomSheetProps) {
  const { visible, onPresentRefused } = props;
  const [isRendered, setRendered] = useState(false);
  const isPossible = hasHostView(NATIVE_SHEET);
  if (visible && !isRendered && isPossible) setRendered(true);
  useEffect(() => {
    if (visible && !isPossible) onPresentRefused();
  }, [visible, isPossible, onPresentRefused]);
  return isRendered ? <PresentedSheet {...props} onGone={() => setRendered(false)} /> : null;
}
