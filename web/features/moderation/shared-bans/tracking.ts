/*
 * Names the actions on shared-ban requests and reports them to the page's tracking, converting the
 * event's fields to the names and types sent there.
 */
import type { ValueOf } from '#web/core-ui/theme';
import { pageTracking } from '#web/platform';

/**
 * The request mutation sends these same strings as its action, so changing one affects more than
 * tracking.
 */
export const SharedBanUserAction = {
  Add: 'add',
  Accept: 'accept',
  Remove: 'remove',
  Deny: 'deny',
  Cancel: 'cancel',
} as const;
export type SharedBanUserAction = ValueOf<typeof SharedBanUserAction>;

interface SharedBanEvent {
  channelID: string;
  /** The channel's login. */
  channel: string;
  requesterID?: string | null;
  requesterLogin?: string | null;
  sharedBanUserID?: string | null;
  sharedBanUserLogin?: string | null;
  action: SharedBanUserAction;
}

/**
 * A missing id becomes null instead of the 0 that Number(null) would give.
 */
const toNumber = (id: string | null | undefined) => (id ? Number(id) : null);

export function trackSharedBanUserAction(event: SharedBanEvent): void {
  pageTracking.track('client_shared_ban_user_action', {
    channel_id: event.channelID,
    channel: event.channel,
    requester_user_id: toNumber(event.requesterID),
    requester_login: event.requesterLogin,
    shared_ban_user_id: toNumber(event.sharedBanUserID),
    shared_ban_login: event.sharedBanUserLogin,
    action: event.action,
  });
}
