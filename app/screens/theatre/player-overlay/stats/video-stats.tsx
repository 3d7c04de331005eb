import { type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import type { PlayerStats } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { StatRow, StatsPanel } from './panel';

const messages = defineMessages({
  resolution: { id: 'VideoStats.resolution', defaultMessage: 'Download Resolution' },
  bitrate: { id: 'VideoStats.bitrate', defaultMessage: 'Download Bitrate' },
  bandwidth: { id: 'VideoStats.bandwidth', defaultMessage: 'Bandwidth Estimate' },
  frameRate: { id: 'VideoStats.frameRate', defaultMessage: 'FPS' },
  skippedFrames: { id: 'VideoStats.skippedFrames', defaultMessage: 'Skipped Frames' },
  buffer: { id: 'VideoStats.buffer', defaultMessage: 'Buffer Size' },
  latency: { id: 'VideoStats.latency', defaultMessage: 'Latency To Broadcaster' },
  latencyMode: { id: 'VideoStats.latencyMode', defaultMessage: 'Latency Mode' },
  lowLatency: { id: 'VideoStats.lowLatency', defaultMessage: 'Low Latency' },
  normalLatency: { id: 'VideoStats.normalLatency', defaultMessage: 'Normal Latency' },
  codecs: { id: 'VideoStats.codecs', defaultMessage: 'Codecs' },
  mbps: { id: 'VideoStats.mbps', defaultMessage: '{value} Mbps' },
  kbps: { id: 'VideoStats.kbps', defaultMessage: '{value} Kbps' },
  seconds: { id: 'VideoStats.seconds', defaultMessage: '{time} sec.' },
});

const isFigure = (value: number | undefined): value is number => Number.isFinite(value);

export function VideoStatsOverlay({ stats, onClose }: { stats: PlayerStats | null; onClose(): void }) {
  const { formatMessage, formatNumber } = useIntl();
  const lowLatency = useTheatreSelector((state) => state.lowLatency);
  const fixed = (value: number, digits: number) =>
    formatNumber(value, { minimumFractionDigits: digits, maximumFractionDigits: digits });
  const count = (value?: number) => (isFigure(value) ? fixed(value, 0) : undefined);
  const seconds = (value?: number) =>
    isFigure(value) ? formatMessage(messages.seconds, { time: fixed(value, 2) }) : undefined;
  function bitrate(bitsPerSecond?: number): string | undefined {
    if (!isFigure(bitsPerSecond)) return undefined;
    return bitsPerSecond >= 1e6
      ? formatMessage(messages.mbps, { value: fixed(bitsPerSecond / 1e6, 1) })
      : formatMessage(messages.kbps, { value: fixed(bitsPerSecond / 1e3, 0) });
  }

  const rows: [MessageDescriptor, string | undefined][] = [
    [messages.resolution, stats?.width ? `${stats.width}×${stats.height}` : undefined],
    [messages.bitrate, bitrate(stats?.videoBitrate)],
    [messages.bandwidth, bitrate(stats?.bandwidthEstimate)],
    [messages.frameRate, count(stats?.frameRate)],
    [messages.skippedFrames, count(stats?.skippedFrames)],
    [messages.buffer, seconds(stats?.bufferSize)],
    [messages.latency, seconds(stats?.latency)],
    [messages.latencyMode, formatMessage(lowLatency ? messages.lowLatency : messages.normalLatency)],
    [messages.codecs, stats?.codecs],
  ];
  return (
    <StatsPanel onClose={onClose} testID="video-stats">
      {rows.map(([name, value]) => (
        <StatRow key={name.id} name={formatMessage(name)} value={value} />
      ))}
    </StatsPanel>
  );
}
