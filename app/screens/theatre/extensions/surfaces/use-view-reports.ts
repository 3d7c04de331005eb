import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { openServiceLink } from '#app/chat-lines';
import { type SnackbarSpec, useSingleSnackbar } from '#app/components';
import { links, redact } from '#app/platform';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import type { ExtensionInstallation } from '../installed';
import { messages } from './messages';

const MAX_REASON_LENGTH = 200;
/** Redaction sees more than is kept, so that the cut can't split a secret into a part it doesn't recognise. */
const MAX_REDACTED_LENGTH = 4_000;

const schemeOf = (url: string) => /^([a-z][a-z\d+.-]*):/i.exec(url)?.[1]?.toLowerCase() ?? 'none';

/** Reports a view's problems in a snackbar and to the crash-report service. A new snackbar replaces the last one. */
export function useViewReports({ extension }: ExtensionInstallation) {
  const { formatMessage, formatNumber } = useIntl();
  const showSnackbar = useSingleSnackbar();
  const reportError = useReportErrorToSentryAndKavel();
  const hasReportedFailure = useRef(false);
  const say = (type: SnackbarSpec['type'], message: string) => showSnackbar({ type, message });

  function report(level: 'error' | 'warning', summary: string, reason: string, facts: object): void {
    reportError(new Error(`${summary}: ${reason}`), {
      level,
      componentName: 'ExtensionView',
      tags: { vx_error_type: 'extensions', vx_reason: reason },
      additionalInfo: { extensionClientID: extension.clientID, ...facts },
    });
  }

  return {
    loadFailed(text: string, facts?: object): void {
      say('error', formatMessage(messages.loadFailed));
      if (hasReportedFailure.current) return;
      hasReportedFailure.current = true;
      const reason = redact(text.slice(0, MAX_REDACTED_LENGTH)).slice(0, MAX_REASON_LENGTH);
      report('error', 'Extension failed to load', reason, { extensionName: extension.name, ...facts });
    },
    zibsRequestFailed: () => say('error', formatMessage(messages.zibsFailed)),
    zibsUsed(balance: number): void {
      const formatted = formatNumber(balance, { maximumFractionDigits: 0 });
      say('success', formatMessage(messages.zibsSuccess, { balance: formatted }));
    },
    openLink(url: string): void {
      if (openServiceLink(url)) return;
      const urlScheme = schemeOf(url);
      links()
        .openURL(url)
        .catch(() => report('warning', 'Extension link hand-off refused', 'open_url_failed', { urlScheme }));
    },
  };
}
