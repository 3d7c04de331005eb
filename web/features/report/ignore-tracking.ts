/*
 * Reports to analytics that a viewer blocked somebody, with the place where it happened and the
 * login and ID of both sides.
 */
import type { ValueOf } from '#web/core-ui/theme';
import { pageTracking } from '#web/platform';

/** Where a viewer blocked somebody. */
export const IgnoreTrackingContext = { ViewerCard: 'chat_card', ReportWizard: 'report_wizard' } as const;
export type IgnoreTrackingContext = ValueOf<typeof IgnoreTrackingContext>;

interface ChatIgnore {
  context: IgnoreTrackingContext;
  /**
   * Undefined when the caller has no signed-in viewer at hand. The event is still sent then.
   */
  currentUserLogin: string | undefined;
  currentUserID: string | undefined;
  targetUserLogin: string;
  targetUserID: string;
}

export function trackChatIgnore(ignore: ChatIgnore): void {
  pageTracking.__track_SSRMigrationFixme('chat_ignore_client', {
    ui_context: ignore.context,
    from_login: ignore.currentUserLogin,
    from_id: ignore.currentUserID,
    ignored_login: ignore.targetUserLogin,
    ignored_id: ignore.targetUserID,
  });
}
