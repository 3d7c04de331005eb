/*
 * Shows the palette, or a notice in its place, above a footer with the balance and the button for
 * buying. One value, kind, picks the body: the viewer's own channel is tested first, then the load
 * state of the options. There are two separate retries: the cheer data is reloaded from the notice
 * or the balance, the catalogue from a tap on the buy button that finds it empty or failed.
 * Availability is reported by an effect on the side and has no influence on what is drawn.
 */
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { type CheerOption, paletteLoadState, type ZibsLoadState } from '#app/commerce/cheermotes';
import {
  GetZibsButton,
  trackZibsStoreOpen,
  useZibsTrackingSurface,
  zibsAvailabilityProps,
} from '#app/commerce/zibs';
import {
  CoreText,
  createThemeStyles,
  defineMessages,
  SNACKBAR_DURATION,
  spacing,
  useSnackbar,
  useTheme,
} from '#app/components';
import { TrayContainer } from '#app/components/trays';
import { usePlatformOrNull, useTrack, type ViewerId } from '#app/platform';
import type { MobileCommerceChatMode } from '#app/telemetry';
import { BalanceSlot } from './balance-slot';
import { CheerPalette } from './palette';
import { RetryAction } from './text-action';
import type { SelectCheer } from './tiles';

/**
 * The keys empty, failed and own-channel are also the notice kinds, because PaletteNotice looks up
 * its text by kind. Renaming a key here means renaming the kind.
 */
const messages = defineMessages({
  empty: { id: 'ZibsTray.empty', defaultMessage: 'Cheering is not available here.' },
  failed: { id: 'ZibsTray.failed', defaultMessage: "Couldn't load cheermotes." },
  'own-channel': { id: 'ZibsTray.ownChannel', defaultMessage: "You can't cheer in your own channel." },
  cannotBuy: { id: 'ZibsTray.cannotBuy', defaultMessage: "Zibs aren't available to buy right now." },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    notice: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      gap: spacing.s0100,
      padding: spacing.s0200,
    },
    footer: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      paddingHorizontal: spacing.s0200,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderBase,
    },
    balance: { flex: 1 },
  }),
);

function PaletteNotice({
  kind,
  onRetry,
}: {
  kind: Exclude<ZibsLoadState, 'ready'> | 'own-channel';
  onRetry(): void;
}) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  // This kind has no message, so it draws nothing. The early return also narrows the type to the
  // kinds that messages can look up.
  if (kind === 'unknown') return null;
  return (
    <View style={styles.notice} testID={kind === 'failed' ? 'zibs-palette-error' : 'zibs-palette-notice'}>
      <CoreText color="alt-2" textAlign="center">
        {formatMessage(messages[kind])}
      </CoreText>
      {kind === 'failed' && <RetryAction onPress={onRetry} testID="zibs-palette-retry" />}
    </View>
  );
}

/** Reports when the cheer configuration has settled, and each later change. */
function useTrayAvailability(isAvailable: boolean | undefined): void {
  const analytics = usePlatformOrNull()?.analytics;
  const getSurface = useZibsTrackingSurface();
  // The last value sent. It is a ref because recording it should not cause a render, and it starts
  // afresh with each mount.
  const reported = useRef<boolean>(undefined);
  useEffect(() => {
    // The effect also runs when analytics or getSurface changes, so the comparison keeps an
    // unchanged value from being sent again: undefined, true, true, false reports true and then
    // false. Without analytics nothing is recorded, so the value still goes out once analytics is
    // there.
    if (!analytics || isAvailable === undefined || isAvailable === reported.current) return;
    reported.current = isAvailable;
    analytics.trackAvailability({
      name: 'ZibsTray',
      category: 'monetization',
      is_available: isAvailable,
      ...zibsAvailabilityProps(getSurface()),
    });
  }, [analytics, isAvailable, getSurface]);
}

interface ZibsTrayProps {
  paletteCheerOptions: readonly CheerOption[];
  cheerDataState: ZibsLoadState;
  retryCheerData(): void;
  /** Whether the cheer configuration could be loaded; undefined while it loads. */
  cheerConfigResolved: boolean | undefined;
  zibsBalance: number | null;
  zibsBalanceState: ZibsLoadState;
  currentUserID: ViewerId;
  channelID: string;
  zibsTrackingId: string;
  zibsSessionId: string;
  zibsChatMode: MobileCommerceChatMode;
  /**
   * Left out when there is no way to open the store; the footer then has no buy button.
   */
  onGetZibs?(): void;
  onSelect: SelectCheer;
  catalogueState: ZibsLoadState;
  onRetryCatalogue(): void;
}

/** Where the viewer picks a cheermote and an amount for their message, or goes to buy Zibs. */
export function ZibsTray(props: ZibsTrayProps) {
  const { paletteCheerOptions, cheerDataState, retryCheerData, currentUserID, channelID, onGetZibs } = props;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const styles = stylesOf(useTheme());
  const track = useTrack();
  const getSurface = useZibsTrackingSurface();
  useTrayAvailability(props.cheerConfigResolved);

  function openStore(): void {
    // These two states end the tap with a message. Any other state, unknown included, goes on to
    // the store.
    if (props.catalogueState === 'empty' || props.catalogueState === 'failed') {
      addSnackbar({
        message: formatMessage(messages.cannotBuy),
        type: 'error',
        fullWidth: true,
        duration: SNACKBAR_DURATION.short,
      });
      // Reload the catalogue, so that a later tap can open the store.
      props.onRetryCatalogue();
      // Returns before tracking, so a tap that opened nothing is not counted as a store opening.
      return;
    }

    // The surface is read at the moment of the tap and the event goes out before onGetZibs runs.
    trackZibsStoreOpen(track, {
      surface: getSurface(),
      currentUserID,
      channelID,
      trackingId: props.zibsTrackingId,
      sessionId: props.zibsSessionId,
      chatMode: props.zibsChatMode,
    });

    onGetZibs?.();
  }

  // The own-channel test comes before the load state, so streamers see that notice even if their
  // options failed to load, and get no retry there.
  const kind =
    currentUserID === channelID
      ? 'own-channel'
      : paletteLoadState(paletteCheerOptions.length, cheerDataState);
  // Built apart from the body, so the balance and the buy button stay when a notice replaces the
  // palette. The balance retries through the cheer data, as it has no retry of its own.
  const footer = (
    <View style={styles.footer}>
      <View style={styles.balance}>
        <BalanceSlot
          balance={props.zibsBalance}
          loadState={props.zibsBalanceState}
          onRetry={retryCheerData}
          testID="zibs-tray-balance"
        />
      </View>
      {onGetZibs && <GetZibsButton onPress={openStore} testID="zibs-tray-get-zibs" />}
    </View>
  );
  // Scrolling is off here because the palette brings its own scroll view, whose events drive the
  // tile visibility.
  return (
    <TrayContainer fillHeight flush scrollable={false} footer={footer} testID="zibs-tray">
      {kind === 'ready' ? (
        <CheerPalette options={paletteCheerOptions} channelID={channelID} onSelect={props.onSelect} />
      ) : (
        <PaletteNotice kind={kind} onRetry={retryCheerData} />
      )}
    </TrayContainer>
  );
}
