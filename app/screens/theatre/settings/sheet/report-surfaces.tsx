/*
 * Renders the surface that matches the report flow's `target`, and clears the target through
 * `finish` when it closes. Without a channel id only the playback issue sheet is rendered, since
 * the others need one. Blocking the channel, from the wizard or from the dialog, ends in
 * `onBlocked`, which may leave the theatre.
 */
import { useEffect, useRef } from 'react';
import { ReportWizard } from '#app/portal/report';
import { ReportPlaybackIssueSheet } from '#app/portal/report/playback-issue';
import { useChannel } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { BlockChannelConfirmDialog } from './block-dialog';
import type { ReportFlow } from './report-flow';
import { ReportGuestsSheet } from './report-guests-sheet';

/** What the report rows open. Mounted beside the settings sheet, which has closed by then. */
export function ReportSurfaces({ target, channel, context, guests, finish }: ReportFlow) {
  const { id, displayName } = channel;
  const { leaveTheatre } = useLiveTheatre('actions');
  // The channel open now, which can differ from the reported `channel` after a raid.
  const { id: openId } = useChannel();
  // A slow response must not close a screen that the viewer has opened since.
  const shownId = useRef<string>(undefined);
  // The cleanup empties the ref on unmount, so a late response finds no match there either.
  useEffect(() => {
    shownId.current = openId;
    return () => {
      shownId.current = undefined;
    };
  }, [openId]);
  // If channel A is blocked but the theatre has moved on to B, the ref holds B, the ids differ and
  // the viewer stays.
  const onBlocked = () => {
    if (shownId.current === id) leaveTheatre();
  };
  return (
    <>
      <ReportPlaybackIssueSheet
        visible={target === 'playback-issue'}
        onClose={finish}
        channelId={id}
        vodId={context?.vodId}
      />
      {id && (
        <>
          <ReportWizard
            visible={target === 'wizard'}
            onClose={finish}
            targetUserID={id}
            channelID={id}
            channelDisplayName={displayName}
            contentType={context ? 'VOD_REPORT' : 'USER_REPORT'}
            contentID={context?.vodId}
            mediaTimestamp={context?.mediaTimestamp}
            onTargetBlocked={onBlocked}
          />
          <ReportGuestsSheet visible={target === 'guests'} onClose={finish} channelId={id} guests={guests} />
          <BlockChannelConfirmDialog
            show={target === 'block'}
            onClose={finish}
            channelId={id}
            name={displayName}
            onChannelBlocked={onBlocked}
          />
        </>
      )}
    </>
  );
}
