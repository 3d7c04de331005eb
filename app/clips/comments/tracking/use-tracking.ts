/*
 * Gives the comments sheet one tracking object whose methods send its analytics events. Each
 * method passes a builder from the events module and its fields to `send`, which gathers the
 * context and the viewer's role at that moment. The slug and the eligibility come from the
 * comments store, so the hook must run under its provider. Everything else comes from the options
 * and the surrounding screen.
 */
import { useState } from 'react';
import { getViewerIdentity, useLatestRef, useTrack } from '#app/platform';
import type { Track } from '#app/telemetry';
import type { CommentEligibility } from '../model';
import { useClipCommentsStoreApi } from '../store';
import {
  type CommentAction,
  type CommentCreation,
  type CommentImpression,
  type EventBase,
  trackClipCommentAction,
  trackClipCommentCreate,
  trackClipCommentImpression,
  trackClipCommentInputFocus,
  trackClipCommentRestrictionPrompt,
  trackClipCommentsSectionClose,
  trackClipCommentsSectionOpen,
  trackClipCommentsUiInteraction,
} from './events';
import { resolveClipCommentActionRole, resolveClipCommentRestrictionPrompt } from './values';

/** What the screen around the sheet contributes to its events. */
export interface ClipCommentsTrackingSurface {
  screenName: string;
  /**
   * Called again for each event, so a session that changes while the sheet is open is picked up.
   */
  getPlaySessionID?(): string | null | undefined;
  getFeedSessionID?(): string | null | undefined;
  itemTrackingID?: string | null;
}

interface TrackingOptions {
  channelID: string;
  commentCount: number;
  surface: ClipCommentsTrackingSurface;
}

/**
 * The first check matters when both ids are missing: without it, undefined would equal undefined
 * and count as the viewer.
 */
function isViewer(userID: string | undefined): boolean {
  return Boolean(userID) && userID === getViewerIdentity().userId;
}

/** The sheet's analytics. The object is stable, and each call reads the latest options. */
export function useClipCommentsTracking(options: TrackingOptions) {
  const store = useClipCommentsStoreApi();
  const latest = useLatestRef({ ...options, store, track: useTrack() });

  // Kept in state so that the object's identity never changes; its methods reach newer values only
  // through the ref.
  const [tracking] = useState(() => {
    function send<Fields>(
      build: (track: Track, event: EventBase & Fields) => void,
      fields: Fields,
      isOwnComment = false,
    ) {
      // Read inside `send`, not captured outside it, or events would keep the values of the first
      // render.
      const { track, channelID, surface, store } = latest.current;
      const { clipSlug, eligibility } = store.getState();
      const context = {
        channelID,
        clipSlug,
        screenName: surface.screenName,
        playSessionID: surface.getPlaySessionID?.(),
        feedSessionID: surface.getFeedSessionID?.(),
        itemTrackingID: surface.itemTrackingID,
        isBanned: eligibility.kind === 'banned',
      };
      // The viewer is the broadcaster when the channel's id is their own. No moderation right is
      // passed, so the role is `creator`, `self` or `viewer`.
      const role = resolveClipCommentActionRole({ isBroadcaster: isViewer(channelID), isOwnComment });
      build(track, { context, role, ...fields });
    }

    return {
      sectionOpen: () => send(trackClipCommentsSectionOpen, { commentCount: latest.current.commentCount }),
      sectionClose: () => send(trackClipCommentsSectionClose, { commentCount: latest.current.commentCount }),
      commentImpression: (impression: CommentImpression) => send(trackClipCommentImpression, impression),
      // The one method that checks the comment's author, so only these events can have the role
      // `self`.
      commentAction: (action: CommentAction) =>
        send(trackClipCommentAction, action, isViewer(action.commentUserID)),
      uiInteraction: (itemName: string) => send(trackClipCommentsUiInteraction, { itemName }),
      inputFocus: () => send(trackClipCommentInputFocus, {}),
      commentCreate: (creation: CommentCreation) => send(trackClipCommentCreate, creation),
      restrictionPrompt: (eligibility: CommentEligibility) =>
        send(trackClipCommentRestrictionPrompt, { prompt: resolveClipCommentRestrictionPrompt(eligibility) }),
    };
  });
  return tracking;
}

export type ClipCommentsTracking = ReturnType<typeof useClipCommentsTracking>;
