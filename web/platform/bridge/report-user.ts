import { useCallback, useRef } from 'react';
import * as v from 'valibot';
import { fetchLoginByUserId } from '../users/lookups';
import { createPortalEventHook } from './event-hook';
import { type ReportFields, sendReportUser } from './senders';

export enum ReportSubmitStatus {
  Unsubmitted,
  Success,
  FormError,
  MutationError,
  NoWhispersFromTargetUserError,
  RateLimitedError,
  UserError,
}

type OnClose = (status: ReportSubmitStatus) => void;

const useCloseReport = createPortalEventHook('close-report', v.object({ success: v.boolean() }));

/** Returns a function that has the app open its report flow. An unknown user opens nothing; a failed lookup rejects. */
export function useReportUser(): (fields: ReportFields, onClose?: OnClose) => Promise<void> {
  const latestOnClose = useRef<OnClose>(undefined);

  useCloseReport(
    useCallback(({ success }) => {
      latestOnClose.current?.(success ? ReportSubmitStatus.Success : ReportSubmitStatus.Unsubmitted);
    }, []),
  );

  return useCallback(async (fields, onClose) => {
    latestOnClose.current = onClose;
    const targetUserLogin = await fetchLoginByUserId(fields.targetUserID);
    if (targetUserLogin) sendReportUser({ ...fields, targetUserLogin });
  }, []);
}
