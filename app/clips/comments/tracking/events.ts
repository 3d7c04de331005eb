/*
 * Turns what happens in the comment panel into analytics events with the property names that the
 * events use. Each function takes the `track` function and an event made of the shared context,
 * the viewer's role and its own fields. Panel interactions go through one helper, while comment
 * actions, creations and plain taps have event names of their own. Roles are narrowed just before
 * sending, so callers pass the full role.
 */
import { type Track, UI_INTERACTION_EVENT, withoutMissing } from '#app/telemetry';
import {
  type ClipCommentRole,
  collapseClipCommentActorRole,
  collapseClipCommentCommenterRole,
} from './values';

const CLIP_COMMENT_PANEL_LOCATION = 'clip_comment_panel';

export interface ClipCommentTrackingContext {
  channelID: string;
  clipSlug: string;
  screenName: string;
  playSessionID?: string | null;
  feedSessionID?: string | null;
  itemTrackingID?: string | null;
  isBanned: boolean;
}

export interface EventBase {
  context: ClipCommentTrackingContext;
  role: ClipCommentRole;
}

export interface CommentImpression {
  commentID: string;
  sequence: number;
  isHidden: boolean;
  isHighlighted: boolean;
}

export interface CommentAction {
  actionType: 'view_replies' | 'profile_click';
  commentID: string;
  commentUserID: string;
}

/**
 * One attempt to post a comment or reply, whether or not it succeeded.
 */
export interface CommentCreation {
  /** The comment's id; null when the comment was not stored. */
  commentID: string | null;
  /**
   * Sent only for a stored comment; a failed attempt leaves the text out.
   */
  body: string;
  containsEmote: boolean;
  parentCommentID: string | null;
  parentCommentUserID: string | null;
  failureReason?: string;
}

/**
 * A missing play session is sent as an empty string, whereas the feed session and item ids become
 * undefined and pass through `withoutMissing`.
 */
const commonProps = (context: ClipCommentTrackingContext) => ({
  channel_id: context.channelID,
  clip_slug: context.clipSlug,
  location: CLIP_COMMENT_PANEL_LOCATION,
  play_session_id: context.playSessionID ?? '',
  screen_name: context.screenName,
  ...withoutMissing({
    feed_session_id: context.feedSessionID ?? undefined,
    item_tracking_id: context.itemTrackingID ?? undefined,
  }),
});

/**
 * Properties in `own` are spread last, so they would replace a shared property of the same name.
 * An undefined or empty `action` leaves that property out, and the event is still sent.
 */
function trackPanel(
  track: Track,
  { context, role }: EventBase,
  action: string | undefined,
  own?: object,
): void {
  track('clip_comment_panel_interaction', {
    ...commonProps(context),
    ...(action && { action }),
    actor_role: collapseClipCommentActorRole(role),
    comments_enabled: true,
    is_banned: context.isBanned,
    tab: 'comments_regular',
    ...own,
  });
}

type SectionEvent = EventBase & { commentCount: number };

export const trackClipCommentsSectionOpen = (track: Track, event: SectionEvent) =>
  trackPanel(track, event, 'section_open', { comment_count: event.commentCount });

export const trackClipCommentsSectionClose = (track: Track, event: SectionEvent) =>
  trackPanel(track, event, 'section_close', { comment_count: event.commentCount });

export const trackClipCommentInputFocus = (track: Track, event: EventBase) =>
  trackPanel(track, event, 'input_focus');

/**
 * The prompt name serves as the action. For a restriction without a prompt the event carries no
 * action.
 */
export const trackClipCommentRestrictionPrompt = (track: Track, event: EventBase & { prompt?: string }) =>
  trackPanel(track, event, event.prompt);

export function trackClipCommentImpression(track: Track, event: EventBase & CommentImpression): void {
  // Highlighting takes precedence in the status below: a comment both hidden and highlighted is
  // reported as `highlighted`.
  const plainStatus = event.isHidden ? 'hidden' : 'normal';
  trackPanel(track, event, 'comment_impression', {
    clip_comment_id: event.commentID,
    comment_sequence: event.sequence,
    comment_status: event.isHighlighted ? 'highlighted' : plainStatus,
  });
}

/**
 * Carries the common properties but not those that `trackPanel` adds, such as `is_banned` and
 * `tab`.
 */
export function trackClipCommentAction(track: Track, event: EventBase & CommentAction): void {
  track('clip_comment_action', {
    ...commonProps(event.context),
    action_type: event.actionType,
    actor_role: collapseClipCommentActorRole(event.role),
    clip_comment_id: event.commentID,
    clip_comment_user_id: event.commentUserID,
    is_bulk: false,
  });
}

/**
 * The null `commentID` alone decides the status. With an id, the event gets `success`, the id and
 * the text; without one it gets `failure`. The role goes out as `commenter_role`, which is
 * narrowed differently from `actor_role`.
 */
export function trackClipCommentCreate(track: Track, event: EventBase & CommentCreation): void {
  track('clip_comment_create', {
    ...commonProps(event.context),
    commenter_role: collapseClipCommentCommenterRole(event.role),
    contains_emote: event.containsEmote,
    ...(event.commentID === null
      ? { status: 'failure' }
      : { status: 'success', clip_comment_id: event.commentID, comment_text: event.body }),
    ...withoutMissing({
      parent_comment_id: event.parentCommentID ?? undefined,
      parent_comment_user_id: event.parentCommentUserID ?? undefined,
      failure_reason: event.failureReason,
    }),
  });
}

/**
 * Builds its own small set of properties instead of using `commonProps`, so the slug and session
 * ids are not part of this event.
 */
export function trackClipCommentsUiInteraction(
  track: Track,
  { context, itemName }: EventBase & { itemName: string },
): void {
  track(UI_INTERACTION_EVENT, {
    channel_id: context.channelID,
    interaction: 'tap',
    item_name: itemName,
    location: CLIP_COMMENT_PANEL_LOCATION,
    screen_name: context.screenName,
  });
}
