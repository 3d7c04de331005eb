/*
 * Draws the rows of the schedule, one kind for announced streams and one for past broadcasts. Both
 * turn their data into the same props and hand them to a shared card, which lays out image,
 * category, title and time and composes what a screen reader says. Times are formatted before they
 * reach the card, so it needs no knowledge of dates.
 */
import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  formatUnitList,
  radii,
  spacing,
  useFormatTime,
  useTheme,
} from '#app/components';
import { toPhoneTime } from '#app/platform';
import { messages } from './messages';
import type { ScheduleVideo } from './query';
import type { ListedSegment } from './sections';

const HOUR_MS = 3_600_000;

interface CardProps {
  image: ReactNode;
  category: string | null | undefined;
  title: string;
  time: string | null;
  label: string | undefined;
  onPress(): void;
  testID: string;
}

function Card({ image, category, title, time, label, onPress, testID }: CardProps) {
  const backgroundColor = useTheme().colors.backgroundAlt;
  // The flatMap drops a missing time or category. A category that already serves as the label is
  // left out too, so it isn't read twice: an untitled stream in "Chess" has the label "Chess" and
  // the time as its one fact.
  const facts = [time, category !== label && category].flatMap((fact) => fact || []);
  const text = formatUnitList(useIntl(), facts);
  return (
    <CoreInteractive
      onPress={onPress}
      accessibilityLabel={label}
      accessibilityValue={label ? { text } : undefined}
      labelReplacesText
      style={[styles.card, { backgroundColor }]}
      testID={testID}
    >
      {image}
      <View style={styles.texts}>
        {!!category && (
          <CoreText muted numberOfLines={1}>
            {category}
          </CoreText>
        )}
        <CoreText bold numberOfLines={2}>
          {title}
        </CoreText>
        {time && <CoreText>{time}</CoreText>}
      </View>
    </CoreInteractive>
  );
}

function useTimeRange({ startAt, endAt }: ListedSegment): string {
  const { formatMessage } = useIntl();
  const formatTime = useFormatTime();
  const startTime = formatTime(startAt);
  // A missing end is replaced by a text that doesn't parse, so it takes the same path as an
  // unreadable one, and the start time stands alone.
  const end = Date.parse(endAt ?? '');
  return Number.isNaN(end)
    ? startTime
    : formatMessage(messages.timeRange, { startTime, endTime: formatTime(end) });
}

export function ScheduleSegmentCard({ segment, onPress }: { segment: ListedSegment; onPress(): void }) {
  const intl = useIntl();
  const timeRange = useTimeRange(segment);
  // The first category stands for the stream. Its name also becomes the label when the title is
  // missing; with neither, the card gets no label and no spoken value.
  const { displayName, boxArtURL } = segment.categories?.[0] ?? {};
  return (
    <Card
      image={!!boxArtURL && <CoreImage src={boxArtURL} alt="" style={styles.boxArt} />}
      category={displayName}
      title={segment.title || intl.formatMessage(messages.untitled)}
      time={timeRange}
      label={segment.title || displayName || undefined}
      onPress={onPress}
      testID={`channel-profile-schedule-segment-${segment.id}`}
    />
  );
}

function streamedAgo(intl: IntlShape, { publishedAt }: ScheduleVideo, now: number): string | null {
  // Hours round down but not below one, so 20 minutes, or a publishing time slightly ahead of the
  // clock, reads as one hour.
  const hours = Math.max(1, Math.floor((now - toPhoneTime(Date.parse(publishedAt ?? ''))) / HOUR_MS));
  // Math.max passes NaN through, so a missing or unreadable date is caught here and the card shows
  // no time.
  if (Number.isNaN(hours)) return null;
  // Hours are used up to 47, and whole days from there: 50 hours become 2 days. The sign is
  // negative because Intl takes that as the past.
  const age =
    hours < 48
      ? intl.formatRelativeTime(-hours, 'hour')
      : intl.formatRelativeTime(-Math.floor(hours / 24), 'day');
  return intl.formatMessage(messages.streamedAgo, { age });
}

export function SchedulePastBroadcastCard({
  video,
  now,
  onPress,
}: {
  video: ScheduleVideo;
  now: number;
  onPress(): void;
}) {
  const intl = useIntl();
  // The fallback title doubles as the label, so unlike an announced stream this card has one in
  // every case.
  const title = video.videoTitle || intl.formatMessage(messages.untitled);
  return (
    <Card
      image={
        !!video.previewThumbnailURL && (
          <CoreImage src={video.previewThumbnailURL} alt="" style={styles.thumbnail} />
        )
      }
      category={video.game?.displayName}
      title={title}
      time={streamedAgo(intl, video, now)}
      label={title}
      onPress={onPress}
      testID={`channel-profile-schedule-video-${video.id}`}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    padding: spacing.s0100,
    borderRadius: radii.medium,
  },
  texts: { flex: 1 },
  boxArt: { width: 60, height: 80, borderRadius: 4 },
  thumbnail: { width: 112, height: 63, borderRadius: 4 },
});
