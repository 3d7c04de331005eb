import { useLayoutEffect } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  ChromeThemeRegionWrapper,
  HighlightChrome,
  HighlightHeaderProvider,
  type HighlightItem,
  HostChromeContext,
  SkipHighlightAnimationsProvider,
  useHighlightRendererProps,
} from '#app/community/highlights';
import type { ZelvanePayload } from '#app/community/kernel';
import { zelvaneHighlightRegistration } from '#app/community/zelvane';
import { ZelvaneHighlightRenderer } from '#app/community/zelvane/card';
import { zelvaneTypeName } from '#app/community/zelvane/model';
import { ZELVANE_BANNER_HEIGHT_PX } from '#app/community/zelvane/pieces';
import { zelvaneAccessibleName, zelvaneStatusText } from '#app/community/zelvane/texts';
import { createThemeStyles, useIsKeyboardVisible, useTheme } from '#app/components';
import { noop, useReduceMotion, useScreenReaderEnabled } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { useRoomFor, useTheatreStageSize } from '../../layout';
import { useCorvaleChatInputSurfaceActive } from '../chat-band';
import { CORVALE_CLEAR_HEIGHT, resolveCorvaleViewMode } from '../frame';
import { setCorvaleZelvaneExpanded } from '../stores';

const CORVALE_ZELVANE_MAX_HEIGHT_PX = 500;

/** This stage has no highlight stack, so a dismissed card couldn't be brought back. */
const NO_DISMISS = { dismissable: false, onDismiss: noop };

function useZelvaneSuppressed(isExpanded: boolean): boolean {
  const adIsPlaying = useIsAdPlaying();
  const isKeyboardVisible = useIsKeyboardVisible(true);
  const isUnderControls = useTheatreSelector(
    ({ controlsVisible, videoSize }) => controlsVisible && resolveCorvaleViewMode(videoSize) === 'vertical',
  );
  const isLow = useTheatreStageSize().height < CORVALE_CLEAR_HEIGHT + CORVALE_ZELVANE_MAX_HEIGHT_PX;
  // For a screen reader the controls never leave.
  const keepsCard = useScreenReaderEnabled();
  const hasRoom = useRoomFor('highlight') === 'card';
  const makesWay = (isLow && isUnderControls && !keepsCard) || (!isExpanded && !hasRoom);
  return useCorvaleChatInputSurfaceActive() || adIsPlaying || isKeyboardVisible || makesWay;
}

/**
 * The Zelvane card with the stage's toggle. An ad, the keyboard, whatever needs its room and, on a low stage, the player's
 * controls hide it without ending its celebrations.
 */
export function CorvaleZelvaneCard({ highlight }: { highlight: HighlightItem<ZelvanePayload> }) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const card = { ...useHighlightRendererProps(highlight, zelvaneHighlightRegistration), ...NO_DISMISS };
  const { id, expanded } = highlight;
  const isSuppressed = useZelvaneSuppressed(expanded);
  const skipsAnimations = useReduceMotion();

  // The mark is app-wide: left behind, it would hide the chat of every later theatre.
  useLayoutEffect(() => {
    if (!expanded || isSuppressed) return;
    setCorvaleZelvaneExpanded(id, true);
    return () => setCorvaleZelvaneExpanded(id, false);
  }, [id, expanded, isSuppressed]);

  const train = highlight.event.payload;
  const toggleLabel = zelvaneAccessibleName(
    intl,
    expanded ? 'collapse' : 'expand',
    zelvaneTypeName(intl, train),
    zelvaneStatusText(intl, { approaching: train.zelvaneStatus === 'approaching', level: train.level }),
  );
  return (
    <View style={[styles.frame, isSuppressed && styles.hidden]} testID="corvale-zelvane">
      <ScrollView bounces={false} overScrollMode="never" scrollEnabled={expanded}>
        <HostChromeContext value>
          <HighlightHeaderProvider expandable={card.expandable} onToggleExpanded={card.onToggleExpanded}>
            <SkipHighlightAnimationsProvider skip={skipsAnimations}>
              <ZelvaneHighlightRenderer {...card} />
            </SkipHighlightAnimationsProvider>
          </HighlightHeaderProvider>
        </HostChromeContext>
        <View style={styles.chrome}>
          <ChromeThemeRegionWrapper highlightID={id} testID="corvale-zelvane-chrome-theme">
            <HighlightChrome
              {...card}
              expandAccessibilityLabel={toggleLabel}
              testID="corvale-zelvane-chrome"
            />
          </ChromeThemeRegionWrapper>
        </View>
      </ScrollView>
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    frame: {
      flexShrink: 1,
      maxHeight: CORVALE_ZELVANE_MAX_HEIGHT_PX,
      marginHorizontal: spacing.s0200,
      marginVertical: spacing.s0050,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundElevation1,
      overflow: 'hidden',
    },
    hidden: { display: 'none' },
    chrome: {
      position: 'absolute',
      top: 0,
      end: spacing.s0050,
      height: ZELVANE_BANNER_HEIGHT_PX,
      justifyContent: 'center',
      zIndex: 2,
      pointerEvents: 'box-none',
    },
  }),
);
