import { useIntl } from 'react-intl';
import { Platform } from 'react-native';
import { defineMessages, SelectSettingsListItem, ToggleableSettingsListItem } from '#app/components';
import type { BgaSetting } from '#app/host';
import { backgroundAudioSetting, useNativeSetting, usePipAutoPopoutPreference } from '#app/settings';
import { useLiveTheatre } from '../../state';
import { Section } from './layout';
import { useSettingsTracking, VIDEO_AUDIO_OPTIONS } from './tracking';

const messages = defineMessages({
  header: { id: 'k2LzbY', defaultMessage: 'EXTERNAL PLAYBACK OPTIONS' },
  backgroundAudio: { id: 'nZvazp', defaultMessage: 'Background Audio' },
  backgroundAudioDJ: {
    id: 'RvKsyo',
    defaultMessage:
      'Background playback on participating DJ channels is disabled because of contractual restrictions.',
  },
  backgroundAudioHint: {
    id: 'PHU4XG',
    defaultMessage:
      "When the device's Lock or Home button is pressed, automatically switch to Audio-Only mode and continue playback in the background.",
  },
  headphones: { id: 'QhZgl3', defaultMessage: 'Headphones / Speaker' },
  always: { id: '7uneQU', defaultMessage: 'Always' },
  never: { id: 'Jrx9fx', defaultMessage: 'Never' },
  pip: { id: 'qktZTl', defaultMessage: 'Picture-in-Picture' },
  pipHint: {
    id: '0C/KfE',
    defaultMessage: 'Automatically continue playing in a floating window when you leave the app.',
  },
});

const BGA_OPTIONS: readonly BgaSetting[] = ['headphones', 'always', 'never'];
const BGA_CELL_NAMES: Readonly<Record<BgaSetting, string>> = {
  headphones: 'background_audio_headphone_speaker',
  always: 'background_audio_always',
  never: 'background_audio_never',
};

export function ExternalPlaybackOptionsSection() {
  const { formatMessage } = useIntl();
  const track = useSettingsTracking();
  const pip = usePipAutoPopoutPreference();
  // Only stored here: `usePlaybackServices` tells the host, with the channel's veto applied.
  const backgroundAudio = useNativeSetting(backgroundAudioSetting);
  return (
    <Section header={formatMessage(messages.header)} cardTestID="playback-external-playback-card">
      <BgaSettingRow
        bgaSetting={backgroundAudio.value}
        onBgaSettingChange={backgroundAudio.setValue}
        platform={Platform.OS}
        isParticipatingDJ={useLiveTheatre('playback').isParticipatingDJ}
      />
      <ToggleableSettingsListItem
        title={formatMessage(messages.pip)}
        subtitle={formatMessage(messages.pipHint)}
        enabled={pip.enabled}
        onToggle={(isOn) => {
          pip.setEnabled(isOn);
          track({ itemName: VIDEO_AUDIO_OPTIONS, cellName: isOn ? 'pop_out_on' : 'pop_out_off' });
        }}
        testID="playback-pip-auto-popout"
      />
    </Section>
  );
}

interface BgaSettingRowProps {
  bgaSetting: BgaSetting;
  onBgaSettingChange(value: BgaSetting): void;
  platform: string;
  isParticipatingDJ: boolean;
}

/** The background audio setting: a switch on iOS, a choice of three elsewhere. */
export function BgaSettingRow(props: BgaSettingRowProps) {
  const { bgaSetting, onBgaSettingChange, isParticipatingDJ } = props;
  const { formatMessage } = useIntl();
  const track = useSettingsTracking();
  const row = {
    title: formatMessage(messages.backgroundAudio),
    subtitle: isParticipatingDJ ? formatMessage(messages.backgroundAudioDJ) : undefined,
    disabled: isParticipatingDJ,
    testID: 'playback-play-in-background-row',
  };
  if (props.platform === 'ios') {
    return (
      <ToggleableSettingsListItem
        {...row}
        subtitle={row.subtitle ?? formatMessage(messages.backgroundAudioHint)}
        enabled={bgaSetting !== 'never' && !isParticipatingDJ}
        onToggle={(isOn) => {
          onBgaSettingChange(isOn ? 'always' : 'never');
          track({
            interaction: isOn ? 'on' : 'off',
            itemName: 'play_in_background_switch',
            interactionMedium: 'toggle',
          });
        }}
      />
    );
  }
  return (
    <SelectSettingsListItem
      {...row}
      value={bgaSetting}
      options={BGA_OPTIONS.map((value) => ({ value, label: formatMessage(messages[value]) }))}
      onValueChange={(value) => {
        onBgaSettingChange(value);
        track({ itemName: VIDEO_AUDIO_OPTIONS, cellName: BGA_CELL_NAMES[value] });
      }}
    />
  );
}
