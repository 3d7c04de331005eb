/*
 * Builds the card of playback switches in the settings sheet. The chat-only and audio-only rows
 * take their state and handlers from the live theatre's playback slice. The caption and
 * low-latency rows read the theatre session, and the alert row reads and writes a storage key, so
 * these three need no playback props. Captions are not switched here: their row shows the current
 * state and calls the handler that the parent passes down.
 */
import { useIntl } from 'react-intl';
import {
  defineMessages,
  SettingsDisclosure,
  SettingsListItem,
  ToggleableSettingsListItem,
} from '#app/components';
import { hidePrivateCalloutsInLandscape } from '#app/settings';
import { useStorage } from '#app/storage';
import { useTheatreSelector } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { AUDIO_ONLY_QUALITY } from '../../video';
import { Section } from './layout';
import { useSettingsTracking, VIDEO_AUDIO_OPTIONS } from './tracking';

/**
 * The {state} in captionsLabel is filled with the already translated text of on or off, so a
 * screen reader hears the setting and its value in one phrase.
 */
const messages = defineMessages({
  header: { id: 'uPHbpd', defaultMessage: 'VIEWING OPTIONS' },
  chatOnly: { id: '741KlV', defaultMessage: 'Chat Only' },
  audioOnly: { id: 'sYcsqS', defaultMessage: 'Audio Only' },
  audioOnlyDJ: {
    id: 'LP2k0K',
    defaultMessage: 'Audio Only playback on DJ channels is disabled due to DMCA licensing restrictions.',
  },
  captions: { id: 'PQzfg8', defaultMessage: 'Closed Captions' },
  captionsLabel: { id: 'hwTfXH', defaultMessage: 'Closed Caption Settings, {state}' },
  on: { id: '35looi', defaultMessage: 'On' },
  off: { id: 'p3uQUl', defaultMessage: 'Off' },
  lowLatency: { id: 'CD5N0j', defaultMessage: 'Low Latency Player' },
  lowLatencyHint: {
    id: 'EWRNJY',
    defaultMessage:
      'Lowers the delay between video and chat messages on some streams. This will disable AirPlay and related features.',
  },
  hideAlerts: { id: 'q8LztM', defaultMessage: 'Disable Alerts Over Landscape Video' },
  hideAlertsHint: {
    id: '/qZCJV',
    defaultMessage:
      'Prevents alerts (e.g. a new badge or gift sub) from overlaying the video while in landscape.',
  },
});

export function ViewingOptionsSection({ onOpenCaptionSettings }: { onOpenCaptionSettings(): void }) {
  const { formatMessage } = useIntl();
  const track = useSettingsTracking();
  // The change handlers stay together in player, while the three flags are taken out because the
  // rows below test them directly.
  const { isAudioOnly, isChatOnly, isParticipatingDJ, ...player } = useLiveTheatre('playback');
  // This has three outcomes. It is undefined while the qualities are not known, and the audio row
  // is then shown; a known list without the audio-only name gives false and hides the row. The row
  // stays even then if audio-only is already on, so that the viewer can switch it off.
  const hasAudioRendition = useTheatreSelector((state) =>
    state.qualities?.names.includes(AUDIO_ONLY_QUALITY),
  );
  return (
    <Section header={formatMessage(messages.header)} cardTestID="playback-viewing-options-card">
      <ToggleableSettingsListItem
        title={formatMessage(messages.chatOnly)}
        enabled={isChatOnly}
        onToggle={(isOn) => {
          // Switching chat-only on is tracked, switching it off is not. The handler below runs in
          // both cases.
          if (isOn) track({ itemName: 'chat_only', cellName: VIDEO_AUDIO_OPTIONS });
          player.onChatOnlyChange(isOn);
        }}
        testID="playback-chat-only"
      />
      {(hasAudioRendition !== false || isAudioOnly) && (
        <ToggleableSettingsListItem
          title={formatMessage(messages.audioOnly)}
          subtitle={isParticipatingDJ ? formatMessage(messages.audioOnlyDJ) : undefined}
          disabled={isParticipatingDJ}
          enabled={isAudioOnly}
          onToggle={player.onAudioOnlyChange}
          testID="playback-audio-only"
        />
      )}
      <ClosedCaptionsItem onOpenCaptionSettings={onOpenCaptionSettings} />
      <LowLatencyPlayerItem />
      <HideLandscapeAlertsItem />
    </Section>
  );
}

export function ClosedCaptionsItem({ onOpenCaptionSettings }: { onOpenCaptionSettings(): void }) {
  const { formatMessage } = useIntl();
  const isOn = useTheatreSelector((theatre) => theatre.captionsEnabled);
  // Translated once and used twice: as the visible subtitle and inside the accessibility label.
  const state = formatMessage(isOn ? messages.on : messages.off);
  return (
    <SettingsListItem
      title={formatMessage(messages.captions)}
      subtitle={state}
      accessibilityLabel={formatMessage(messages.captionsLabel, { state })}
      trailingElement={<SettingsDisclosure />}
      onPress={onOpenCaptionSettings}
      testID="playback-captions-settings"
    />
  );
}

function LowLatencyPlayerItem() {
  const { formatMessage } = useIntl();
  // The selector hooks sit inside the props, which works because this element is created on every
  // render, so their order never changes.
  return (
    <ToggleableSettingsListItem
      title={formatMessage(messages.lowLatency)}
      subtitle={formatMessage(messages.lowLatencyHint)}
      enabled={useTheatreSelector((state) => state.lowLatency)}
      onToggle={useTheatreSelector((state) => state.setLowLatency)}
      testID="playback-low-latency"
    />
  );
}

function HideLandscapeAlertsItem() {
  const { formatMessage } = useIntl();
  // The value comes from storage rather than from the theatre session, unlike the low-latency
  // switch above.
  const { value, setValue } = useStorage(hidePrivateCalloutsInLandscape);
  return (
    <ToggleableSettingsListItem
      title={formatMessage(messages.hideAlerts)}
      subtitle={formatMessage(messages.hideAlertsHint)}
      enabled={value}
      onToggle={setValue}
      testID="playback-landscape-alerts"
    />
  );
}
