import { pageTracking } from '#web/platform';
import type {
  ModerationTrackingAction,
  ModerationTrackingPage,
  ModerationTrackingSource,
} from './vocabulary';

export interface ModerationActionProperties {
  actionType: ModerationTrackingAction;
  channelID: string;
  targetUserID: string;
  source: ModerationTrackingSource;
  page: ModerationTrackingPage | undefined;
  /** The id of the deleted message, for a deletion. */
  messageID?: string;
}

export const copyTrackingProperties = <Properties extends object>(properties: Properties): Properties => ({
  ...properties,
});

/** Records a moderator's action. Call it once the action has succeeded. */
export function trackModerationAction(properties: ModerationActionProperties): void {
  const { actionType, channelID, targetUserID, source, page, messageID } = properties;
  pageTracking.track('chat_client_moderation_action', {
    action_type: actionType,
    channel_id: channelID,
    target_user_id: targetUserID,
    source,
    page,
    message_id: messageID,
  });
}
