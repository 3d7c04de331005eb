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

/** How long a report may hold up the end of the app. */
const LAST_WORDS_MS = 2_000;

/** Tells of errors that nobody caught. `report` answers when the report is out. */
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
      // The toolkit's own handler ends the app.
      const timeout = new Promise((resolve) => setTimeout(resolve, LAST_WORDS_MS));
      void Promise.race([sent, timeout]).finally(() => previous(error, isFatal));
    });
    // There is one tracker, and in other builds the toolkit's warnings need it.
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
