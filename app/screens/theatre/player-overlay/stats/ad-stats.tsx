import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import type { AdStatsRecord } from './ad-record';
import { StatRow, StatsPanel } from './panel';

const messages = defineMessages({
  none: { id: 'AdStats.none', defaultMessage: 'No ad has played yet.' },
  id: { id: 'AdStats.id', defaultMessage: 'Ad ID' },
  creative: { id: 'AdStats.creative', defaultMessage: 'Creative ID' },
  position: { id: 'AdStats.position', defaultMessage: 'Ad Position' },
  total: { id: 'AdStats.total', defaultMessage: 'Total Ads' },
  impression: { id: 'AdStats.impression', defaultMessage: 'Impression Time' },
});

export function AdStatsOverlay({ stats, onClose }: { stats: AdStatsRecord | null; onClose(): void }) {
  const { formatMessage, formatTime } = useIntl();
  return (
    <StatsPanel onClose={onClose} testID="ad-stats">
      {stats ? (
        <>
          <StatRow name={formatMessage(messages.id)} value={stats.id} />
          <StatRow name={formatMessage(messages.creative)} value={stats.creativeId} />
          <StatRow name={formatMessage(messages.position)} value={String(stats.adPosition)} />
          <StatRow name={formatMessage(messages.total)} value={stats.totalAds?.toString()} />
          <StatRow
            name={formatMessage(messages.impression)}
            value={formatTime(stats.impressionTime, {
              second: 'numeric',
              minute: 'numeric',
              hour: 'numeric',
            })}
          />
        </>
      ) : (
        <CoreText type="caption">{formatMessage(messages.none)}</CoreText>
      )}
    </StatsPanel>
  );
}
