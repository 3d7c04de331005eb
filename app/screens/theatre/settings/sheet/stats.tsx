/*
 * Shows a switch for each stats panel, both backed by the store's single `statsOverlay` value.
 */
import { useIntl } from 'react-intl';
import { defineMessages, ToggleableSettingsListItem } from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { Section } from './layout';

const messages = defineMessages({
  video: { id: 'hQDev/', defaultMessage: 'Video Stats' },
  ad: { id: 'mrNX0y', defaultMessage: 'Ad Stats' },
});

/** The switches of the two stats panels, of which one shows at a time. */
export function StatsSection() {
  const { formatMessage } = useIntl();
  // Holds one panel's name or 'none', so turning on 'ad' while 'video' shows replaces it and the
  // video switch goes off by itself. Turning a switch off stores 'none'.
  const shown = useTheatreSelector((state) => state.statsOverlay);
  const show = useTheatreSelector((state) => state.setStatsOverlay);
  return (
    <Section cardTestID="playback-stats-card">
      {(['video', 'ad'] as const).map((panel) => (
        <ToggleableSettingsListItem
          key={panel}
          title={formatMessage(messages[panel])}
          enabled={shown === panel}
          onToggle={(isOn) => show(isOn ? panel : 'none')}
          testID={`playback-${panel}-stats`}
        />
      ))}
    </Section>
  );
}
