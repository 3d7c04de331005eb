import { defineMessages, IconClassicSplitView, IconVerticalView } from '#app/components';
import type { VideoLayoutInput } from '../../contracts';
import { useVideoLayoutSwitch } from '../../video';

const messages = defineMessages({
  vertical: { id: 'VideoLayout.vertical', defaultMessage: 'Vertical View' },
  classic: { id: 'VideoLayout.classic', defaultMessage: 'Classic View' },
});

export const VIDEO_LAYOUT_TITLE = { id: 'VideoLayout.title', defaultMessage: 'VIDEO LAYOUT' };

/** The two views, as the options of a radio group. */
export function useVideoLayoutOptions(
  layout: VideoLayoutInput,
  surface: 'viewModeBar' | 'settingsSheet',
  onDismiss?: () => void,
) {
  const { checkedGroup, toVertical, toClassic } = useVideoLayoutSwitch({
    ...layout,
    casting: layout.castingActive,
    surface,
    onDismiss,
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
