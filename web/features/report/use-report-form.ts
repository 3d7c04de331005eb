import { useApolloClient } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { newUUIDv4 } from '#app/platform';
import {
  formatMessage,
  pageLogger,
  pageStore,
  pageTracking,
  portalsNamespace,
  usePendingAction,
} from '#web/platform';
import { REPORT_CONTENT_MUTATION, type ReportReason } from './operations';
import type { ReportSubject } from './subject';

const OWNER = { _: 'ReportForm' };

function describeFailure(code?: string): string {
  switch (code) {
    case 'NOT_SIGNED_IN':
      return formatMessage('Your session has ended. Log in again to send the report.', OWNER);
    case 'TARGET_NOT_FOUND':
      return formatMessage('This account no longer exists.', OWNER);
    case 'TARGET_IS_SELF':
      return formatMessage("You can't report yourself.", OWNER);
    case 'RATE_LIMITED':
      return formatMessage('You have sent many reports just now. Try again in a minute.', OWNER);
    default:
      return formatMessage('Your report could not be sent. Please try again.', OWNER);
  }
}

interface ReportFormOptions {
  subject: ReportSubject;
  targetID: string;
  reasons: readonly ReportReason[];
  onSent(): void;
}

/** The draft of a report, and sending it. A failure keeps the draft, and so does the app when it closes the page. */
export function useReportForm({ subject, targetID, reasons, onSent }: ReportFormOptions) {
  const client = useApolloClient();
  // The same for every try, so that a report whose response was lost is filed once.
  const [sessionID] = useState(newUUIDv4);
  const [kept] = useState(() => portalsNamespace().reportDraft);
  const [reason, setReason] = useState(() => reasons.find(({ id }) => id === kept?.reasonID));
  const [description, setDescription] = useState(kept?.description ?? '');
  useEffect(
    () => window.ReportWizardWebviewMethods?.onDraftChange?.(reason?.id ?? '', description),
    [reason, description],
  );
  const [failure, setFailure] = useState<{ code?: string }>();
  const [run, isSending] = usePendingAction();
  const canSend = reason !== undefined && (!reason.needsDescription || description.trim() !== '');

  async function send(): Promise<void> {
    if (!canSend) return;
    const { content, contentID, channelID, mediaTimestamp, trackingContext } = subject;
    const report = { content, contentID, channelID, mediaTimestamp, reasonID: reason.id };
    const isAnonymous = pageStore.getState().currentUser ? undefined : true;
    const input = { ...report, isAnonymous, sessionID, targetID, description: description.trim() };
    setFailure(undefined);
    try {
      const { data } = await client.mutate({ mutation: REPORT_CONTENT_MUTATION, variables: { input } });
      const payload = data?.reportContent;
      if (!payload || payload.error) return setFailure({ code: payload?.error?.code });
    } catch (error) {
      pageLogger.errorAndReport(error, 'Failed to send a report');
      return setFailure({});
    }
    pageTracking.track('report_submit', {
      report_session_id: sessionID,
      target_user_id: targetID,
      content_type: content,
      reason: reason.id,
      tracking_context: trackingContext,
    });
    onSent();
  }

  return {
    reason,
    setReason,
    description,
    setDescription,
    canSend,
    isSending,
    failure: failure && describeFailure(failure.code),
    needsSignIn: failure?.code === 'NOT_SIGNED_IN',
    send: () => run(send),
  };
}
