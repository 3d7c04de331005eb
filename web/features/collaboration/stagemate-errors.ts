import { isRecord, newGuid } from '#app/platform';
import { pageLogger, pageSettings, pageTracking } from '#web/platform';

/** The portal pages never join a call, so they have no session and load no SDK. */
const SESSION = { id: '', broadcastID: '', sdkAssignment: 'not-assigned', sdkVersion: 'not-determined' };

interface StagemateError {
  /** A short name, such as "join_failed". */
  message: string;
  context?: Record<string, string | number>;
  error?: unknown;
  errorCode?: string;
}

/** Sends a crash report and an analytics event that share one id. */
export function logStagemateClientError({ message, context, error, errorCode }: StagemateError): void {
  if (pageSettings.get('stagemate_error_reports_off', '') === 'true') return;
  const uuid = newGuid();
  const details = (isRecord(error) && typeof error.message === 'string' && error.message) || null;
  const { sdkAssignment, sdkVersion } = SESSION;

  pageLogger.errorAndReport(
    new Error(`Stagemate:${message}${errorCode ? `:${errorCode}` : ''}`),
    `Stagemate:${details ?? 'no-error-message'}`,
    { error, sdkAssignment, sdkVersion, ...context, uuid, stagemateSessionID: SESSION.id },
  );
  pageTracking.track('stagemate_client_error_log', {
    location: pageTracking.getLastPageview()?.location ?? '',
    user_agent: navigator.userAgent,
    stagemate_session_id: SESSION.id,
    broadcast_id: SESSION.broadcastID,
    uuid,
    error_name: message,
    stagemate_error_code: errorCode ?? '',
    error_details: details,
    context: context
      ? Object.entries(context)
          .map(([key, value]) => `${key}:${value}`)
          .join(',')
      : null,
    sdk_assignment: sdkAssignment,
    sdk_version: sdkVersion,
  });
}
