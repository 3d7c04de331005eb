import { defineMessages, IconClassicSplitView, IconVerticalView } from '#app/components';
import { offersVideoLayoutBar, useIsAdPlaying, useIsCasting } from '#app/player';
import { useLiveTheatre } from '../state';
import { useVideoLayoutSwitch } from './layout-switch';

const messages = defineMessages({
  vertical: { id: 'VideoLayout.vertical', defaultMessage: 'Vertical View' },
  classic: { id: 'VideoLayout.classic', defaultMessage: 'Classic View' },
});

export const VIDEO_LAYOUT_TITLE = { id: 'VideoLayout.title', defaultMessage: 'VIDEO LAYOUT' };

/** Whether the player offers a choice between the vertical and the classic view. */
export function useOffersVideoLayout(): boolean {
  const { eligibility, sourceGroups } = useLiveTheatre('stageChoice');
  const { isChatOnly, isAudioOnly } = useLiveTheatre('playback');
  const adIsPlaying = useIsAdPlaying();
  return (
    eligibility.corvaleEligible &&
    offersVideoLayoutBar({
      adIsPlaying,
      sourceGroups,
      entryServesPortrait: eligibility.gate.sourceGroups.includes('portrait'),
      hasVideoStage: !isChatOnly && !isAudioOnly,
    })
  );
}

/** The two views, as the options of a radio group. */
export function useVideoLayoutOptions(surface: 'viewModeBar' | 'settingsSheet', onDismiss?: () => void) {
  const { eligibility, theatreStage, appliedGroup, canSetLandscapeGroup } = useLiveTheatre('stageChoice');
  const { rotation } = useLiveTheatre('layout');
  const { checkedGroup, toVertical, toClassic } = useVideoLayoutSwitch({
    trackUi: useLiveTheatre('gates').trackUi,
    surface,
    appliedGroup,
    theatreStage,
    canSetLandscapeGroup,
    splitViewEnabled: eligibility.splitViewEnabled,
    casting: useIsCasting(),
    onDismiss,
    onReturnToVertical() {
      if (!rotation.isPortrait) rotation.rotate();
    },
  });
  return [
    {
      name: 'vertical',
      label: messages.vertical,
      Icon: IconVerticalView,
      selected: checkedGroup === 'portrait',
      choose: toVertical,
    },
    {
      name: 'classic',
      label: messages.classic,
      Icon: IconClassicSplitView,
      selected: checkedGroup === 'landscape',
      choose: toClassic,
    },
  ] as const;
}
