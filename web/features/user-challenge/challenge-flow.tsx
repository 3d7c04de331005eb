import { useEffect, useState } from 'react';
import { SourceIconNotificationSuccess, SourceIconWarning } from '#web/core-ui/icons';
import { type ChallengeStatus, formatMessage, isInNativeApp, pageLogger } from '#web/platform';
import { PageLoading, PageMessage } from '../page-parts';
import { type Challenge, endChallenge } from './challenge';
import { Nudge } from './nudge';
import { PhoneVerification } from './phone-verification';

const OWNER = { _: 'ChallengeFlow' };

const VIEWS = new Map([
  ['phone-verification', PhoneVerification],
  ['reverify-phone', PhoneVerification],
  ['nudge', Nudge],
  ['pii-nudge', Nudge],
]);

/** One challenge, from telling the app that the page is ready to telling it how the challenge ended. */
export function ChallengeFlow({ challenge }: { challenge: Challenge }) {
  const { kind } = challenge;
  const [status, setStatus] = useState<ChallengeStatus>();
  const View = VIEWS.get(kind);

  useEffect(() => {
    if (VIEWS.has(kind)) return window.WebviewMethods?.reportWebviewReady?.();
    const error = new Error(`Unknown challenge kind "${kind}"`);
    pageLogger.errorAndReport(error, 'Failed to show a challenge');
    window.WebviewMethods?.reportFatalWebviewError?.(error.message);
  }, [kind]);

  if (!View) {
    return <PageMessage icon={SourceIconWarning} title={formatMessage("This check can't be shown", OWNER)} />;
  }
  if (status) return isInNativeApp() ? <PageLoading /> : <ChallengeEnded isPassed={status === 'Success'} />;

  function onEnd(ended: ChallengeStatus) {
    setStatus(ended);
    endChallenge(challenge, ended);
  }
  return <View challenge={challenge} onEnd={onEnd} />;
}

/** Tells the viewer that the challenge is over, for a plain browser tab, which no app closes. */
function ChallengeEnded({ isPassed }: { isPassed: boolean }) {
  return (
    <PageMessage
      icon={SourceIconNotificationSuccess}
      title={isPassed ? formatMessage("You're all set", OWNER) : formatMessage('Nothing was sent', OWNER)}
      text={formatMessage('You can close this page.', OWNER)}
    />
  );
}
