import { EPPO_ENV } from '#app/platform';

type Handler = (error: unknown, isFatal?: boolean) => void;

interface PhoneErrors {
  getGlobalHandler(): Handler;
  setGlobalHandler(handler: Handler): void;
}

interface PhoneEngine {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean;
    onUnhandled(id: number, reason: unknown): void;
  }): void;
}

/** How long a report may delay the app's termination. */
const REPORT_TIMEOUT_MS = 2_000;

/** Reports uncaught errors. `report` resolves once the report is sent. */
export function watchUncaughtErrors(report: (error: unknown, isFatal: boolean) => Promise<void>): void {
  const { ErrorUtils, HermesInternal } = globalThis as {
    ErrorUtils?: PhoneErrors;
    HermesInternal?: PhoneEngine;
  };
  if (ErrorUtils) {
    const previous = ErrorUtils.getGlobalHandler();
    ErrorUtils.setGlobalHandler((error, isFatal = false) => {
      const sent = report(error, isFatal);
      if (!isFatal) return previous(error, isFatal);
      // React Native's own handler terminates the app.
      const timeout = new Promise((resolve) => setTimeout(resolve, REPORT_TIMEOUT_MS));
      void Promise.race([sent, timeout]).finally(() => previous(error, isFatal));
    });
    // There is only one rejection tracker, and in other builds React Native's warnings need it.
    if (EPPO_ENV === 'production') {
      HermesInternal?.enablePromiseRejectionTracker?.({
        allRejections: true,
        onUnhandled: (_id, reason) => void report(reason, false),
      });
    }
    return;
  }
  globalThis.addEventListener?.('error', ({ error, message }) => void report(error ?? message, false));
  globalThis.addEventListener?.('unhandledrejection', ({ reason }) => void report(reason, false));
}
