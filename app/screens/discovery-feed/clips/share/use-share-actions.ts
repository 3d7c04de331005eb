/*
 * Carries out what the buttons of the clip share sheet ask for, and tells the viewer how it ended.
 * Copying and downloading start while the sheet is open; exporting, whispering and system sharing
 * go through `deferUntilClosed`, which relies on the sheet calling the returned `onClosed`.
 * Downloads and exports hand a `ShareOutcome` to a handler, which settles it later. A ref shared
 * with the progress display admits one download at a time.
 */
import { useApolloClient } from '@apollo/client/react';
import { useRef, useState } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import {
  defineMessages,
  SNACKBAR_DURATION,
  useDeferUntilClosed,
  useSingleSnackbar,
  useSnackbar,
} from '#app/components';
import { buildClipLink, useSystemShare } from '#app/components/share';
import { graphql } from '#app/graphql';
import { hostShare } from '#app/host';
import { type AnalyticsEvent, clipboardSetString, noop, usePlatformOrNull, useTrack } from '#app/platform';
import { reportErrorToSentryAndKavel, type SharePlatform } from '#app/telemetry';
import type { ShareHandler, ShareOutcome } from './handlers';
import { isClipDownloadRefreshing } from './refresh';
import type { ClipOrientation } from './source';

/**
 * The doubled apostrophes are ICU message syntax and show as one.
 */
const messages = defineMessages({
  copied: { id: 'ClipShare.copied', defaultMessage: 'Clip link copied' },
  copyFailed: { id: 'Share.copyFailed', defaultMessage: "Couldn''t copy the link." },
  downloading: { id: 'ClipShare.downloading', defaultMessage: 'Downloading Clip' },
  downloaded: { id: 'ClipShare.downloaded', defaultMessage: 'Clip downloaded' },
  downloadFailed: { id: 'ClipShare.downloadFailed', defaultMessage: "Couldn''t download the clip." },
  exported: { id: 'ClipShare.exported', defaultMessage: 'Clip exported' },
  exportFailed: { id: 'ClipShare.exportFailed', defaultMessage: "Couldn''t export the clip." },
});

const MODIFY_LAST_UPDATED_ROLE_ON_CLIP_MUTATION = graphql(`
  mutation modifyLastUpdatedRoleOnClip($input: ModifyLastUpdatedRoleOnClipInput!) {
    modifyLastUpdatedRoleOnClip(input: $input) {
      slug
    }
  }
`);

const buildClipWorkflowEvent = (action: string, channelId: string, clipSlug: string): AnalyticsEvent => ({
  event: 'clip_workflow_click',
  properties: {
    action,
    action_details: null,
    channel_id: channelId,
    clip_slug: clipSlug,
    broadcast_id: null,
    vod_id: null,
    auto_clip: null,
    pip: false,
  },
});

export interface ClipShareOptions {
  show: boolean;
  onClose(): void;
  slug: string;
  broadcasterId: string | undefined;
  broadcasterLogin: string | null | undefined;
  /**
   * A falsy return means that the handler took no job and won't settle the outcome, so the hook
   * reports the failure itself. The same holds for `onExportVideo`.
   */
  onDownload: ShareHandler<ClipOrientation> | undefined;
  onExportVideo: ShareHandler<string> | undefined;
  /** Tracks a step of sharing, such as "copy_link". */
  onShareStep(action: string): void;
  /** Called once the link has been copied or shared. */
  onShared(platform: SharePlatform): void;
}

/** The actions of the clip share sheet. Pass `onClosed` to the sheet. */
export function useShareActions(options: ClipShareOptions) {
  const { slug, onDownload, onExportVideo, onShareStep, onShared } = options;
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  const platform = usePlatformOrNull();
  const track = useTrack();
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const showCopySnackbar = useSingleSnackbar();
  const shareViaSystem = useSystemShare();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed(options);
  // A ref and not state, because a second press may come before the next render and must already
  // see the first.
  const runningRef = useRef<'download' | null>(null);
  const [downloadEpoch, setDownloadEpoch] = useState(0);
  const url = buildClipLink(options.broadcasterLogin ?? '', slug);

  const notice = (type: 'success' | 'error', message: MessageDescriptor) => ({
    type,
    message: formatMessage(message),
    duration: SNACKBAR_DURATION.short,
  });
  // `onEnd` runs before the result is shown, so a loading snackbar is gone by the time its
  // successor is added.
  const outcomeOf = (success: MessageDescriptor, failure: MessageDescriptor, onEnd = noop): ShareOutcome => ({
    succeeded() {
      onEnd();
      addSnackbar(notice('success', success));
    },
    failed() {
      onEnd();
      addSnackbar(notice('error', failure));
    },
  });
  function trackWorkflow(action: string): void {
    const { event, properties } = buildClipWorkflowEvent(action, options.broadcasterId ?? '', slug);
    track(event, properties);
  }

  // Only the clipboard decides which message appears. The mutation isn't awaited and its failure
  // is swallowed, so it can't hold up or spoil a copy.
  async function copyLink(): Promise<void> {
    trackWorkflow('copy_link');
    // The write starts here but is awaited further down, so tracking and the mutation don't wait
    // for it.
    const copying = clipboardSetString(url);
    onShareStep('copy_link');
    client
      .mutate({ mutation: MODIFY_LAST_UPDATED_ROLE_ON_CLIP_MUTATION, variables: { input: { slug } } })
      .catch(noop);
    const isCopied = await copying;
    showCopySnackbar(isCopied ? notice('success', messages.copied) : notice('error', messages.copyFailed));
    // A failed copy doesn't count as a share.
    if (isCopied) onShared('EXTERNAL');
  }

  function download(orientation: ClipOrientation): void {
    // A press that joined a running refresh would get no outcome, and its snackbar would stay for good.
    if (runningRef.current || isClipDownloadRefreshing(slug)) return;
    // Set before the handler is called and cleared in `onEnd`. Any path that skipped the outcome
    // would block further downloads for as long as the hook lives.
    runningRef.current = 'download';
    // The snackbar persists, so its ID is kept for `onEnd` to remove it.
    const id = addSnackbar({
      type: 'InfoLoading',
      persist: true,
      message: formatMessage(messages.downloading),
    });
    const outcome = outcomeOf(messages.downloaded, messages.downloadFailed, () => {
      runningRef.current = null;
      removeSnackbar(id);
      // Clearing a ref renders nothing. Raising the epoch, say from 0 to 1, does, and passes the
      // change on through `downloadProgress`.
      setDownloadEpoch((epoch) => epoch + 1);
    });
    trackWorkflow('download');
    try {
      // A missing handler and a refused job both end here as a failure, which also clears the ref
      // and the loading snackbar.
      if (!onDownload?.(orientation, outcome)) outcome.failed();
    } catch {
      outcome.failed();
    }
  }

  function runExport(): void {
    const outcome = outcomeOf(messages.exported, messages.exportFailed);
    try {
      if (!onExportVideo?.(slug, outcome)) outcome.failed();
    } catch (error) {
      // Without a platform the error goes unreported, but the viewer still gets the failure
      // message.
      if (platform) {
        reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, {
          level: 'warning',
          tags: { vx_error_type: 'clip-share', vx_category: 'export_video' },
        });
      }
      outcome.failed();
    }
  }

  return {
    onClosed,
    copyLink,
    download,
    downloadProgress: { ownerRef: runningRef, owner: 'download', epoch: downloadEpoch },
    // The press is tracked at once, even though the export itself waits for the sheet to close.
    exportVideo(): void {
      onShareStep('initiate');
      trackWorkflow('export');
      deferUntilClosed(runExport);
    },
    // `onShared` follows the handover to the host directly; no result of the whisper is awaited.
    whisper: () =>
      deferUntilClosed(() => {
        hostShare.sendViaWhisper(url);
        onShared('VEXORA');
      }),
    // Calls `onShared` only if the system share resolves to a truthy value.
    shareElsewhere: () => deferUntilClosed(async () => (await shareViaSystem(url)) && onShared('EXTERNAL')),
  };
}
