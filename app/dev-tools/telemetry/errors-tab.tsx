/*
 * Shows a button that reports a test error through the app's telemetry hook. A press disables the
 * button and sends the report, and an effect enables it again after a cooldown.
 */
import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { ActionButton, Note, TabScroll } from '../controls';

const COOLDOWN_MS = 3000;

export function ErrorsDebugTab() {
  const reportError = useReportErrorToSentryAndKavel();
  const [isDisabled, setDisabled] = useState(false);
  // Runs when the button's state changes and starts a timer only while it is disabled. The cleanup
  // cancels the timer if the tab unmounts during the cooldown, so no state is set afterwards.
  useEffect(() => {
    if (!isDisabled) return;
    const timer = clock().setTimeout(() => setDisabled(false), COOLDOWN_MS);
    return () => clock().clearTimeout(timer);
  }, [isDisabled]);

  function sendError(): void {
    setDisabled(true);
    // The error is built and handed over, not thrown, so the panel keeps working. It is marked as
    // expected and tagged, which lets a reader tell it from a real failure.
    reportError(new Error('[debug-menu] caught error fired from ErrorsDebugTab'), {
      level: 'error',
      tags: { vx_error_type: 'debug-menu-throw' },
      componentName: 'ErrorsDebugTab',
      isExpected: true,
      additionalInfo: { source: 'ErrorsDebugTab', firedAtIso: new Date(clock().now()).toISOString() },
    });
  }

  return (
    <TabScroll testID="debug-panel-errors-body">
      <Note>
        Trigger an error to validate Sentry + Kavel telemetry (embed builds only; standalone logs to console).
      </Note>
      <ActionButton
        label="Send Error"
        accessibilityLabel="Trigger a caught test error"
        disabled={isDisabled}
        onPress={sendError}
        testID="debug-errors-trigger-caught"
      />
    </TabScroll>
  );
}
