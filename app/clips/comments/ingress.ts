import { create } from 'zustand';
import { type PlatformFlags, useTrack } from '#app/platform';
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

/** The counts that comments sheets have reported, by clip, and the count that the clip had come with. */
const useReportedCounts = create<Readonly<Record<string, { count: number; hostCount: number }>>>(() => ({}));

export const reportClipCommentCount = (clipSlug: string, count: number, hostCount: number): void =>
  useReportedCounts.setState({ [clipSlug]: { count, hostCount } });

interface IngressOptions {
  clipSlug: MaybeText;
  isCommentsEnabled: boolean | null | undefined;
  broadcasterID: MaybeText;
  broadcasterLogin: MaybeText;
  viewerID: MaybeText;
  /** The count that came with the clip. */
  hostCommentCount: number;
  screenName: string;
  openSheet(clipSlug: string, commentCount: number): void;
}

/** The state and the press handler of a card's comments button. The caller checks `isClipCommentsSheetEnabled`. */
export function useClipCommentsIngress(options: IngressOptions) {
  const { clipSlug, broadcasterID, broadcasterLogin, hostCommentCount, screenName, openSheet } = options;
  const track = useTrack();
  const reported = useReportedCounts((counts) => counts[clipSlug ?? '']);
  const state = resolveClipCommentsIngressState({
    isFeatureEnabled: true,
    isCommentsEnabled: options.isCommentsEnabled ?? false,
    isChannelOwner: isClipBroadcaster(options.viewerID, broadcasterID),
  });
  return {
    state,
    // A reloaded clip brings a newer count than the sheet's.
    commentCount: reported?.hostCount === hostCommentCount ? reported.count : hostCommentCount,
    /** Takes the count on the button, which polling may have raised, so that the sheet starts with the same. */
    open(shownCount: number): void {
      if (state !== 'enabled' || !clipSlug) return;
      track(UI_INTERACTION_EVENT, {
        interaction: 'tap',
        screen_name: screenName,
        item_name: 'comment_button',
        ...(broadcasterLogin && { cell_name: broadcasterLogin }),
      });
      openSheet(clipSlug, shownCount);
    },
  };
}
