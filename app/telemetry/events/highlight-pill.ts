/*
 * Reports that a highlight pill was shown or clicked, as one flat event. The caller supplies the
 * action and ids, while the event type and player size are fixed here.
 */
import type { Track } from './ui-interaction';

export const ONE_CHAT_HIGHLIGHT_PILL_ACTIONS_EVENT = 'one_chat_highlight_pill_actions';
export const HIGHLIGHT_PILL_EVENT_TYPE_GIFTS = 'gifts';
export const HIGHLIGHT_PILL_PLAYER_SIZE_FULLSCREEN = 'fullscreen';

export interface HighlightPillAction {
  action: 'impression' | 'click';
  chatMode: string;
  eventRefId: string;
  channelId: string;
  /**
   * When undefined, the key is left out of the event altogether; an empty string would still be
   * sent.
   */
  purchaserUserId?: string;
}

export function trackOneChatHighlightPillAction(track: Track, input: HighlightPillAction): void {
  track(ONE_CHAT_HIGHLIGHT_PILL_ACTIONS_EVENT, {
    action: input.action,
    channel_id: input.channelId,
    chat_mode: input.chatMode,
    highlight_event_type: HIGHLIGHT_PILL_EVENT_TYPE_GIFTS,
    event_ref_id: input.eventRefId,
    ...(input.purchaserUserId !== undefined && { purchaser_user_id: input.purchaserUserId }),
    player_size_mode: HIGHLIGHT_PILL_PLAYER_SIZE_FULLSCREEN,
  });
}
