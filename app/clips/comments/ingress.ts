import { useCallback, useEffect } from 'react';
import { type PlatformFlags, useKeyedState, useLatestRef, usePlatformOrNull } from '#app/platform';
import { UI_INTERACTION_EVENT } from '#app/telemetry';
import type { ClipCommentsIngressState } from './button';

export const CLIP_COMMENTS_FLAG = 'pemmaro-clip-comments';

export const isClipCommentsSheetEnabled = (flags: PlatformFlags | null | undefined): boolean =>
  flags?.getBoolean(CLIP_COMMENTS_FLAG, false) ?? false;

type MaybeText = string | null | undefined;

export const isClipBroadcaster = (viewerID: MaybeText, broadcasterID: MaybeText): boolean =>
  Boolean(viewerID) && viewerID === broadcasterID;

export function resolveClipCommentsIngressState(facts: {
  isFeatureEnabled: boolean;
  isCommentsEnabled: boolean;
  areChannelCommentsEnabled?: boolean;
  isChannelOwner: boolean;
}): ClipCommentsIngressState {
  if (!facts.isFeatureEnabled || facts.areChannelCommentsEnabled === false) return 'hidden';
  if (facts.isCommentsEnabled) return 'enabled';
  return facts.isChannelOwner ? 'disabled' : 'hidden';
}

interface IngressOptions {
  clipSlug: MaybeText;
  isCommentsEnabled: boolean | null | undefined;
  broadcasterID: MaybeText;
  broadcasterLogin: MaybeText;
  viewerID: MaybeText;
  /** The count that came with the clip. */
  hostCommentCount: number;
  screenName: string;
  /** Marks the card as covered, and may return the function that uncovers it. */
  obstruct(): (() => void) | undefined;
}

interface SheetRecord {
  isOpen: boolean;
  /** The current comment count, while it differs from the clip's own. */
  commentCount?: number;
}

/** Connects a card's comments button and sheet. The caller checks `isClipCommentsSheetEnabled`. */
export function useClipCommentsIngress(options: IngressOptions) {
  const { clipSlug, hostCommentCount, obstruct } = options;
  const state = resolveClipCommentsIngressState({
    isFeatureEnabled: true,
    isCommentsEnabled: options.isCommentsEnabled ?? false,
    isChannelOwner: isClipBroadcaster(options.viewerID, options.broadcasterID),
  });
  const latest = useLatestRef({ ...options, state, analytics: usePlatformOrNull()?.analytics });
  const [record, setRecord] = useKeyedState<SheetRecord | null>(clipSlug, null);
  const isOpen = record?.isOpen ?? false;

  useEffect(() => (isOpen ? obstruct() : undefined), [isOpen, obstruct]);

  /** Takes the count on the button, which polling may have raised, so that the sheet starts with the same. */
  const open = useCallback(
    (shownCount?: number) => {
      const { state, clipSlug, analytics, screenName, broadcasterLogin, hostCommentCount } = latest.current;
      if (state !== 'enabled' || !clipSlug) return;
      analytics?.track(UI_INTERACTION_EVENT, {
        interaction: 'tap',
        screen_name: screenName,
        item_name: 'comment_button',
        ...(broadcasterLogin && { cell_name: broadcasterLogin }),
      });
      setRecord({ isOpen: true, commentCount: shownCount === hostCommentCount ? undefined : shownCount });
    },
    [latest, setRecord],
  );

  const close = useCallback(() => setRecord((last) => last && { ...last, isOpen: false }), [setRecord]);

  const reportCommentCount = useCallback(
    (count: number) => {
      if (clipSlug !== latest.current.clipSlug) return;
      const commentCount = count === latest.current.hostCommentCount ? undefined : count;
      setRecord((last) => (!last || last.commentCount === commentCount ? last : { ...last, commentCount }));
    },
    [clipSlug, latest, setRecord],
  );

  return {
    state,
    isOpen,
    isMounted: record !== null,
    commentCount: record?.commentCount ?? hostCommentCount,
    open,
    close,
    reportCommentCount,
  };
}
