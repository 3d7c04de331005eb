import { useState } from 'react';
import { formatDigitalDuration, useSheetHandoff } from '#app/components';
import { useCollaboratorGuests } from '#app/screens/shared/collaboration/guests';
import { type TheatreState, useChannel, useTheatreStoreApi } from '#app/theatre-session';
import { useSettingsTracking } from './tracking';

export type ReportTarget = 'wizard' | 'playback-issue' | 'guests' | 'block';

/** The place in the archive that a report made while rewound is about. */
interface ReportContext {
  vodId: string;
  mediaTimestamp: string;
}

function reportContextOf({ dvrContent, playbackPosition }: TheatreState): ReportContext | null {
  if (!dvrContent) return null;
  const seconds = Number.isFinite(playbackPosition) ? playbackPosition : 0;
  const mediaTimestamp = formatDigitalDuration('en-US', seconds, { alwaysShowHours: true });
  return { vodId: dvrContent.vodId, mediaTimestamp };
}

interface SettingsSheet {
  visible: boolean;
  onClose(): void;
  deferUntilClosed(action: () => void): void;
}

/** Leads from the settings sheet to a report surface, which opens once the sheet has closed. */
export function useReportFlow(sheet: SettingsSheet) {
  const store = useTheatreStoreApi();
  const openChannel = useChannel();
  const { viewer, requireLogin } = openChannel;
  const track = useSettingsTracking();
  const handoff = useSheetHandoff<ReportTarget>({
    controlledVisible: sheet.visible,
    onRequestClose: sheet.onClose,
  });
  // A raid may move the theatre on while a report is open. The report stays about its own channel.
  const [reported, setReported] = useState(openChannel);
  const channel = handoff.activeTarget ? reported : openChannel;
  const [context, setContext] = useState<ReportContext | null>(null);
  const { guests } = useCollaboratorGuests(channel.id, handoff.busy);

  function select(target: ReportTarget): void {
    setReported(openChannel);
    setContext(reportContextOf(store.getState()));
    if (target === 'wizard') track({ itemName: 'report_user' });
    if (target === 'playback-issue') track({ itemName: 'report_playback_issue' });
    if (viewer.isLoggedIn || target === 'playback-issue') handoff.requestHandoff(target);
    else sheet.deferUntilClosed(requireLogin);
  }

  return {
    target: handoff.activeTarget,
    channel,
    context,
    guests: guests.filter((guest) => guest.id !== channel.id && guest.id !== viewer.id),
    select,
    onSheetClosed: handoff.onClosed,
    finish: handoff.clearTarget,
  };
}

export type ReportFlow = ReturnType<typeof useReportFlow>;
