/*
 * Offers three ways to pass a link on, each of which closes the sheet. Copying starts during the
 * tap, while a whisper and the system's share sheet go through `deferUntilClosed` and wait for the
 * sheet to leave. `onShared` is called after a copy or system share that succeeded, and right
 * after the host was given a whisper. Results of copying appear in a snackbar, since the sheet is
 * already on its way out by then.
 */
import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import { hostShare } from '#app/host';
import { clipboardSetString } from '#app/platform';
import type { SharePlatform } from '#app/telemetry';
import { defineMessages } from '../format';
import { IconLink, IconPlatformShare, IconWhisper } from '../icons';
import { SNACKBAR_DURATION, useSnackbar } from '../overlays';
import { useDeferUntilClosed } from '../sheets';
import { ShareSheetActionButton } from './action-button';
import { ShareSheet, type ShareSheetProps } from './share-sheet';
import { useSystemShare } from './use-system-share';

/**
 * In ICU message syntax two apostrophes stand for one, so `copyFailed` reads "Couldn't copy the
 * link."
 */
const messages = defineMessages({
  copy: { id: 'Share.copyLink', defaultMessage: 'Copy Link' },
  copied: { id: 'Share.copied', defaultMessage: 'Link copied' },
  copyFailed: { id: 'Share.copyFailed', defaultMessage: "Couldn''t copy the link." },
  whisper: { id: 'Share.whisper', defaultMessage: 'Whisper' },
  // Other apps to share with.
  system: { id: 'Share.system', defaultMessage: 'More' },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short } as const;
/**
 * Applies only while the window is wider than high: 800 by 400 gets the panel, a square window the
 * bottom sheet.
 */
const SIDE_PANEL_WIDTH = 360;

interface LinkShareSheetProps
  extends Pick<ShareSheetProps, 'show' | 'onClose' | 'title' | 'thumbnailURL' | 'isPortraitThumbnail'> {
  url: string;
  /** Called once the link has been copied or handed on. */
  onShared?(platform: SharePlatform): void;
  testID: string;
}

/** Shares a link by clipboard, whisper or the system's share sheet. A side panel in landscape. */
export function LinkShareSheet({ url, onShared, testID, ...sheet }: LinkShareSheetProps) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { width, height } = useWindowDimensions();
  const shareViaSystem = useSystemShare();
  // The returned `onClosed` has to reach the `ShareSheet` below, because it tells the deferred
  // action that the sheet has gone.
  const { deferUntilClosed, onClosed } = useDeferUntilClosed(sheet);

  async function copy(): Promise<void> {
    // Not deferred: browsers allow the write only during the tap.
    const copying = clipboardSetString(url);
    // Closes before the result is known, so a slow clipboard doesn't hold the sheet open.
    sheet.onClose();
    if (await copying) {
      addSnackbar({ ...SNACKBAR, type: 'info', message: formatMessage(messages.copied) });
      onShared?.('EXTERNAL');
    } else {
      addSnackbar({ ...SNACKBAR, type: 'error', message: formatMessage(messages.copyFailed) });
    }
  }

  // The host gives no result here, so the share counts as soon as it is handed over.
  function whisper(): void {
    hostShare.sendViaWhisper(url);
    onShared?.('VEXORA');
  }

  async function share(): Promise<void> {
    // False covers a cancelled share, too. `useSystemShare` shows its own message for a failure,
    // so none is added here.
    if (await shareViaSystem(url)) onShared?.('EXTERNAL');
  }

  return (
    <ShareSheet
      {...sheet}
      onClosed={onClosed}
      renderAsAboveBreakpoint="side"
      breakpointCondition={() => width > height}
      sideWidth={SIDE_PANEL_WIDTH}
      thumbnailTestID={`${testID}-thumbnail`}
      actionsTestID={`${testID}-actions`}
      closeTestID={`${testID}-close`}
      actions={
        <>
          <ShareSheetActionButton
            icon={IconLink}
            label={formatMessage(messages.copy)}
            // A second tap can land while the sheet closes.
            onPress={() => sheet.show && void copy()}
            testID={`${testID}-copy`}
          />
          {hostShare.canSendViaWhisper && (
            <ShareSheetActionButton
              icon={IconWhisper}
              label={formatMessage(messages.whisper)}
              onPress={() => deferUntilClosed(whisper)}
              testID={`${testID}-whisper`}
            />
          )}
          <ShareSheetActionButton
            icon={IconPlatformShare}
            label={formatMessage(messages.system)}
            onPress={() => deferUntilClosed(share)}
            testID={`${testID}-system`}
          />
        </>
      }
    />
  );
}
