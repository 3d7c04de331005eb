/*
 * Renders the choice of view as one selectable row per option. The options come from a shared
 * hook, which also gets a callback that closes the settings. Two slices of the live theatre's
 * state then decide whether the section appears.
 */
import { useIntl } from 'react-intl';
import {
  ChatSettingsSectionHeader,
  SETTINGS_ICON_SIZE,
  SelectableSettingsListItem,
  SettingsSectionCard,
} from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { useVideoLayoutOptions, VIDEO_LAYOUT_TITLE } from '../../video';

/** The playback settings' choice of view, for a stream that has a vertical one. Choosing closes the sheet. */
export function CorvaleVideoLayoutSection() {
  const { formatMessage } = useIntl();
  const setSettingsOpen = useTheatreSelector((state) => state.setSettingsOpen);
  const options = useVideoLayoutOptions('settingsSheet', () => setSettingsOpen(false));
  const { servesPortraitGroup } = useLiveTheatre('stageChoice');
  const { isChatOnly, isAudioOnly } = useLiveTheatre('playback');
  // This return stays below the hooks, because React needs the same hooks in the same order on
  // each render. Chat-only or audio-only hides the section even when the stream serves a portrait
  // group.
  if (!servesPortraitGroup || isChatOnly || isAudioOnly) return null;
  return (
    <>
      <ChatSettingsSectionHeader>{formatMessage(VIDEO_LAYOUT_TITLE)}</ChatSettingsSectionHeader>
      <SettingsSectionCard testID="corvale-video-layout-section">
        {options.map(({ name, label, Icon, selected, choose }) => (
          <SelectableSettingsListItem
            key={name}
            icon={<Icon size={SETTINGS_ICON_SIZE} />}
            title={formatMessage(label)}
            selected={selected}
            onPress={choose}
            testID={`corvale-video-layout-${name}`}
          />
        ))}
      </SettingsSectionCard>
    </>
  );
}
