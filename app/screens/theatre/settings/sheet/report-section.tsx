/*
 * Lists the report and block actions for the open channel. `rowOf` builds each row from a
 * `ReportTarget`, which serves as the key for its message, icon and test ID and is what `onSelect`
 * receives. The section opens nothing itself; the report flow behind `onSelect` does that.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import {
  defineMessages,
  IconBan,
  IconFriends,
  IconReport,
  IconWarning,
  SETTINGS_ICON_SIZE,
  SettingsListItem,
} from '#app/components';
import { useChannel } from '#app/theatre-session';
import { Section } from './layout';
import type { ReportTarget } from './report-flow';

const messages = defineMessages({
  header: { id: 'PlaybackSettings.report', defaultMessage: 'REPORT' },
  'playback-issue': { id: 'PlaybackSettings.reportIssue', defaultMessage: 'Report Playback Issue' },
  wizard: { id: 'PlaybackSettings.reportChannel', defaultMessage: 'Report {name}' },
  guests: { id: 'PlaybackSettings.reportGuest', defaultMessage: 'Report a Guest' },
  block: { id: 'PlaybackSettings.blockChannel', defaultMessage: 'Block {name}' },
});

/**
 * Needs an icon for each `ReportTarget`, as `messages` needs a text; `rowOf` indexes both with the
 * target.
 */
const ICONS = { 'playback-issue': IconWarning, wizard: IconReport, guests: IconFriends, block: IconBan };

interface ReportSectionProps {
  hasGuests: boolean;
  onSelect(target: ReportTarget): void;
}

export function ChannelSettingsReportSection({ hasGuests, onSelect }: ReportSectionProps) {
  const { formatMessage } = useIntl();
  const { id, displayName: name, viewer } = useChannel();
  // The first test matters when both ids are undefined: they would compare as equal, and the
  // report and block rows would vanish as if the channel were the viewer's own.
  const isOwnChannel = id !== undefined && id === viewer.id;
  // Until the channel's id is known, the rows that need it are shown but disabled. A playback
  // issue can be reported without it, so that row stays active.
  function rowOf(target: ReportTarget) {
    const Icon = ICONS[target];
    return (
      <ChannelSettingsActionRow
        label={formatMessage(messages[target], { name })}
        icon={<Icon size={SETTINGS_ICON_SIZE} fillColor="textError" />}
        disabled={id === undefined && target !== 'playback-issue'}
        onPress={() => onSelect(target)}
        testID={`playback-report-${target}`}
      />
    );
  }
  return (
    <Section header={formatMessage(messages.header)} testID="playback-report-section">
      {rowOf('playback-issue')}
      {!isOwnChannel && rowOf('wizard')}
      {hasGuests && rowOf('guests')}
      {!isOwnChannel && rowOf('block')}
    </Section>
  );
}

interface ActionRowProps {
  label: string;
  icon: ReactNode;
  onPress(): void;
  disabled: boolean;
  testID: string;
}

/**
 * `row` carries the icon, press handler, disabled flag and test ID through unchanged; only `label`
 * is renamed.
 */
const ChannelSettingsActionRow = ({ label, ...row }: ActionRowProps) => (
  <SettingsListItem {...row} title={label} titleColor="error" accessibilityRole="button" />
);
