import { useIntl } from 'react-intl';
import { defineMessages, IconPlay, IconRadioNext, Toggle } from '#app/components';
import { useTrack } from '#app/platform';
import { useClipAutoAdvancePreference } from '../auto-advance';
import { MenuGroup, MenuRow } from './menu-rows';

const messages = defineMessages({
  autoAdvance: { id: '5N0MbP', defaultMessage: 'Auto-Advance to Next Clip' },
  fullVideo: { id: '7qY6ZZ', defaultMessage: 'Go to Full Video' },
});

/** The menu's rows for a clip. */
export function ClipToolsGroup({
  onWatchFullVideo,
  onClose,
}: {
  onWatchFullVideo?(): void;
  onClose(): void;
}) {
  const { formatMessage } = useIntl();
  const { enabled, optionEnhancementsEnabled, setEnabled } = useClipAutoAdvancePreference(useTrack());
  if (!optionEnhancementsEnabled) return null;
  return (
    <MenuGroup testID="feed-overflow-clip-tools-group">
      <MenuRow
        label={formatMessage(messages.autoAdvance)}
        icon={IconRadioNext}
        trailing={<Toggle checked={enabled} testID="feed-overflow-auto-advance-toggle" />}
        accessibilityRole="switch"
        accessibilityState={{ checked: enabled }}
        onPress={() => setEnabled(!enabled)}
        testID="feed-overflow-auto-advance"
      />
      {onWatchFullVideo && (
        <MenuRow
          label={formatMessage(messages.fullVideo)}
          icon={IconPlay}
          onPress={() => {
            onWatchFullVideo();
            onClose();
          }}
          testID="feed-overflow-full-video"
        />
      )}
    </MenuGroup>
  );
}
