import { useIntl } from 'react-intl';
import { useMaybeFlagBoolean, useTrack } from '#app/platform';
import { type Track, UI_INTERACTION_EVENT } from '#app/telemetry';
import { ClipCommentsButton, type ClipCommentsIngressState } from './button';
import { formatCommentCount } from './count-text';
import { useClipCommentLiveUpdates } from './live-updates';

export const CLIP_COMMENT_LIVE_UPDATES_FLAG = 'pemmaro-clip-comment-count-nudge';

interface CountEvent {
  screenName: string;
  cellName?: string | null;
  commentCount: number;
}

function trackClipCommentCountLiveUpdate(
  track: Track,
  { screenName, cellName, commentCount }: CountEvent,
): void {
  track(UI_INTERACTION_EVENT, {
    interaction: 'auto',
    screen_name: screenName,
    item_name: 'clip_comment_count_live_update',
    ...(cellName && { cell_name: cellName }),
    cell_badge_count: commentCount,
  });
}

interface LiveButtonProps extends CountEvent {
  clipSlug?: string | null;
  state: ClipCommentsIngressState;
  onPress(shownCount: number): void;
  playing: boolean;
  testID?: string;
}

/** A clip card's comments button. Its count stays fresh while the clip plays with the sheet closed. */
export function ClipCommentsButtonWithLiveUpdates(props: LiveButtonProps) {
  const { clipSlug, state, onPress, playing, screenName, cellName, testID } = props;
  const intl = useIntl();
  const track = useTrack();
  // The override keeps idle cards from reading the flag, which would record an exposure.
  const polls = useMaybeFlagBoolean(CLIP_COMMENT_LIVE_UPDATES_FLAG, false, playing ? null : false);
  const { commentCount, previousCommentCount, rollID } = useClipCommentLiveUpdates({
    clipSlug,
    commentCount: props.commentCount,
    playing: polls,
    commentsEnabled: state === 'enabled',
    onCountIncrease({ previousCount, newCount }) {
      if (formatCommentCount(intl, previousCount) === formatCommentCount(intl, newCount)) return;
      trackClipCommentCountLiveUpdate(track, { screenName, cellName, commentCount: newCount });
    },
  });
  return (
    <ClipCommentsButton
      commentCount={commentCount}
      state={state}
      onPress={() => onPress(commentCount)}
      rollID={rollID}
      rollFromText={
        previousCommentCount === undefined ? undefined : formatCommentCount(intl, previousCommentCount)
      }
      testID={testID}
    />
  );
}
