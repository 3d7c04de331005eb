/*
 * Builds the sheet from which a feed clip is shared and picks the buttons it holds. It does none
 * of the work itself: the props go whole to `useShareActions`, and the buttons call the actions
 * that come back. The state it adds is whether the viewer is choosing an orientation. During that
 * choice the orientation buttons replace the others, except for the download button.
 */
import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import {
  defineMessages,
  IconDownload,
  IconFill,
  IconFit,
  IconLink,
  IconMediaVideo,
  IconPlatformShare,
  IconWhisper,
} from '#app/components';
import { ShareSheet, ShareSheetActionButton } from '#app/components/share';
import { hostShare } from '#app/host';
import { useKeyedState } from '#app/platform';
import type { ClipOrientation } from './source';
import { type ClipShareOptions, useShareActions } from './use-share-actions';

/**
 * `button` looks its label up by name, so both values of `ClipOrientation` must be keys here too.
 */
const messages = defineMessages({
  title: { id: 'ClipShare.title', defaultMessage: 'Share Clip' },
  copy: { id: 'Share.copyLink', defaultMessage: 'Copy Link' },
  download: { id: 'ClipShare.download', defaultMessage: 'Download' },
  portrait: { id: 'ClipShare.portrait', defaultMessage: 'Portrait' },
  landscape: { id: 'ClipShare.landscape', defaultMessage: 'Landscape' },
  export: { id: 'ClipShare.export', defaultMessage: 'Export' },
  whisper: { id: 'Share.whisper', defaultMessage: 'Whisper' },
  // Other apps to share with.
  system: { id: 'Share.system', defaultMessage: 'More' },
});

/**
 * Goes with the test for width above height: a window of 800 by 400 counts as landscape, a square
 * one doesn't.
 */
const SIDE_PANEL_WIDTH = 400;
const ORIENTATION_ICONS = { portrait: IconFill, landscape: IconFit };

export interface FeedClipShareSheetProps extends ClipShareOptions {
  title: string | undefined;
  thumbnailURL: string | null | undefined;
  isPortraitThumbnail: boolean;
  /**
   * The orientation buttons follow this order. It needs at least one entry, as an empty list would
   * open a choice with nothing to pick.
   */
  downloadAvailability: readonly ClipOrientation[];
  /**
   * The export button needs both this and a defined `onExportVideo`.
   */
  canExportVideo: boolean;
}

/** Shares a clip's link, saves its video or exports it. A side panel in landscape. */
export function FeedClipShareSheet(props: FeedClipShareSheetProps) {
  const { show, onClose, downloadAvailability: orientations } = props;
  const { formatMessage } = useIntl();
  const { width, height } = useWindowDimensions();
  const actions = useShareActions(props);
  const [isChoosing, setChoosing] = useKeyedState(show, false);
  // With `['landscape']` a press on the download button starts at once. With both orientations it
  // opens the choice, or closes it again.
  const onlyOrientation = orientations.length === 1 ? orientations[0] : undefined;

  function download(orientation: ClipOrientation): void {
    // Ends the choice first, so the usual buttons are back while the download runs.
    setChoosing(false);
    actions.download(orientation);
  }
  // One name gives the label, the React key and the test ID: "copy" becomes `clip-share-copy`. The
  // key is needed where the orientations are mapped to a list.
  const button = (name: keyof typeof messages, icon: typeof IconLink, onPress: () => void) => (
    <ShareSheetActionButton
      key={name}
      icon={icon}
      label={formatMessage(messages[name])}
      onPress={onPress}
      testID={`clip-share-${name}`}
    />
  );

  // The download button is rendered in both modes, so a second press can close the choice and its
  // progress has a place to show.
  return (
    <ShareSheet
      show={show}
      onClose={onClose}
      onClosed={actions.onClosed}
      title={formatMessage(messages.title)}
      thumbnailURL={props.thumbnailURL}
      isPortraitThumbnail={props.isPortraitThumbnail}
      thumbnailAccessibilityLabel={props.title}
      renderAsAboveBreakpoint="side"
      breakpointCondition={() => width > height}
      sideWidth={SIDE_PANEL_WIDTH}
      closeTestID="clip-share-close"
      actions={
        <>
          {!isChoosing && button('copy', IconLink, actions.copyLink)}
          {props.onDownload && (
            <ShareSheetActionButton
              icon={IconDownload}
              label={formatMessage(messages.download)}
              onPress={() => (onlyOrientation ? download(onlyOrientation) : setChoosing(!isChoosing))}
              expanded={onlyOrientation ? undefined : isChoosing}
              progress={{
                ...actions.downloadProgress,
                subscribe: hostShare.subscribeDownloadProgress,
                testID: 'clip-share-download-progress',
              }}
              testID="clip-share-download"
            />
          )}
          {isChoosing ? (
            orientations.map((name) => button(name, ORIENTATION_ICONS[name], () => download(name)))
          ) : (
            <>
              {props.onExportVideo &&
                props.canExportVideo &&
                button('export', IconMediaVideo, actions.exportVideo)}
              {hostShare.canSendViaWhisper && button('whisper', IconWhisper, actions.whisper)}
              {button('system', IconPlatformShare, actions.shareElsewhere)}
            </>
          )}
        </>
      }
    />
  );
}
