/*
 * Leads a viewer through a report, one screen at a time: sign-in, loading, failure, unknown
 * account, form and thanks. A store value, a query and one `isSent` flag decide the screen, and
 * the order of the checks matters, since each relies on the ones before it. The account found by
 * the query, not the one in the subject, is what the form and the thanks screen work with.
 */
import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { noop } from '#app/platform';
import { SourceIconSearchNoResults } from '#web/core-ui/icons';
import { formatDisplayNameWithLogin, formatMessage, pageTracking, usePageStore } from '#web/platform';
import { PageFailure, PageLoading, PageMessage, PageSignIn } from '../page-parts';
import { REPORT_FORM_QUERY } from './operations';
import { ReportForm } from './report-form';
import { ReportSent } from './report-sent';
import type { ReportSubject } from './subject';

const OWNER = { _: 'ReportFlow' };

interface ReportFlowProps {
  subject: ReportSubject;
  /** Whether a signed-out viewer gets the form too. */
  canSkipLogin?: boolean;
  /** Called before the block dialog replaces any modal that is open. */
  onAskToBlock?(): void;
}

/** Reporting a user or their content: the form, then thanks and an offer to block. */
export function ReportFlow({ subject, canSkipLogin = false, onAskToBlock }: ReportFlowProps) {
  const mayReport = usePageStore((state) => canSkipLogin || state.currentUser !== null);
  const [isSent, setIsSent] = useState(false);
  // Skipped while the viewer may not report. Once they sign in, `mayReport` turns true and the
  // query runs by itself.
  const { data, loading, error, refetch } = useQuery(REPORT_FORM_QUERY, {
    variables: { login: subject.targetLogin, id: subject.targetID, content: subject.content },
    skip: !mayReport,
  });

  // Has to come before the check for missing data: a skipped query has none, and the viewer would
  // see a failure instead of the sign-in.
  if (!mayReport) {
    return <PageSignIn title={formatMessage('Log in to send a report', OWNER)} origin="ReportChannel" />;
  }
  if (loading) return <PageLoading />;
  if (error || !data?.reportReasons) {
    return (
      <PageFailure
        title={formatMessage('The form could not be loaded', OWNER)}
        // A second failure shows as `error` again.
        onRetry={() => refetch().catch(noop)}
      />
    );
  }
  // The reasons did load, so this is an answer and not a failure, and no retry is offered.
  if (!data.user) {
    return (
      <PageMessage
        icon={SourceIconSearchNoResults}
        title={formatMessage("We can't find this account", OWNER)}
        text={formatMessage('It may have been renamed or deleted.', OWNER)}
      />
    );
  }

  const { id, login, displayName } = data.user;
  const target = { id, login: login ?? '', name: formatDisplayNameWithLogin(login, displayName, true) };
  if (isSent) return <ReportSent target={target} onAskToBlock={onAskToBlock} />;

  // The flag switches to the thanks screen. The webview hook is optional at both levels, so
  // nothing is called where the host page hasn't defined it.
  function onSent() {
    setIsSent(true);
    pageTracking.flush();
    window.ReportWizardWebviewMethods?.onSubmit?.();
  }
  return <ReportForm subject={subject} target={target} reasons={data.reportReasons} onSent={onSent} />;
}
