import { type IntlShape, useIntl } from 'react-intl';
import {
  defineMessages,
  IconSpeedometer,
  SETTINGS_ICON_SIZE,
  SelectableSettingsListItem,
  SettingsDisclosure,
  SettingsListItem,
  SettingsSectionCard,
} from '#app/components';

export const PLAYBACK_SPEEDS: readonly number[] = [0.5, 0.75, 1, 1.25, 1.5, 2];

const messages = defineMessages({
  title: { id: 'ntS8e1', defaultMessage: 'Playback Speed' },
  rate: { id: 'NyVyV/', defaultMessage: '{rate, number}x' },
});

export const formatPlaybackSpeed = (formatMessage: IntlShape['formatMessage'], rate: number): string =>
  formatMessage(messages.rate, { rate });

export const usePlaybackSpeedTitle = (): string => useIntl().formatMessage(messages.title);

/** The settings row that shows the current speed and opens the list of speeds. */
export function PlaybackSpeedEntryRow({ rate, onPress }: { rate: number; onPress(): void }) {
  const speed = formatPlaybackSpeed(useIntl().formatMessage, rate);
  return (
    <SettingsListItem
      icon={<IconSpeedometer size={SETTINGS_ICON_SIZE} fillColor="textBase" />}
      title={usePlaybackSpeedTitle()}
      trailingElement={<SettingsDisclosure>{speed}</SettingsDisclosure>}
      accessibilityHint={speed}
      onPress={onPress}
      testID="playback-speed-entry"
    />
  );
}

interface PlaybackSpeedSubviewProps {
  rate: number;
  onSelect(rate: number): void;
  onDone(): void;
}

export function PlaybackSpeedSubview({ rate, onSelect, onDone }: PlaybackSpeedSubviewProps) {
  const { formatMessage } = useIntl();
  return (
    <SettingsSectionCard testID="playback-speed">
      {PLAYBACK_SPEEDS.map((speed) => (
        <SelectableSettingsListItem
          key={speed}
          title={formatPlaybackSpeed(formatMessage, speed)}
          selected={speed === rate}
          onPress={() => {
            onSelect(speed);
            onDone();
          }}
          testID={`playback-speed-${speed}`}
        />
      ))}
    </SettingsSectionCard>
  );
}
