/*
 * Shows the details of one schedule row in a bottom sheet, with a body for announced streams and
 * another for past broadcasts. The bodies have two ways out: one just closes the sheet, the other
 * closes it and holds an action until it has gone. The sheet owns its open state, while its parent
 * owns its existence. A way out therefore runs from closing, through the held action, to the
 * parent's callback that unmounts it.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  Button,
  CoreImage,
  CoreInteractive,
  CoreText,
  spacing,
  Title,
  useDeferUntilClosed,
  useFormatTime,
} from '#app/components';
import { RemindMeButton } from '#app/follow/reminders';
import { hostNavigation } from '#app/host';
import { clock, toPhoneTime, useIsOwnChannel } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { messages } from './messages';
import type { ScheduleVideo } from './query';
import type { ListedSegment, ScheduleItem } from './sections';

/**
 * What both bodies need from the sheet. They close it through these callbacks and don't touch its
 * state.
 */
interface DetailProps {
  onDone(): void;
  /** Closes the detail and then runs the action, so that the host's screen doesn't open under the sheet. */
  onLeave(action: () => void): void;
  testID: string;
}

function ScheduleSegmentDetail({
  segment,
  onDone,
  onLeave,
  testID,
}: DetailProps & { segment: ListedSegment }) {
  const { formatMessage, formatDate } = useIntl();
  const formatTime = useFormatTime();
  // The initialiser runs once, at mount. The heading and the reminder button therefore don't
  // change under the reader's finger if the stream starts while the sheet is open.
  const [shownAt] = useState(() => clock().now());
  const { id, startAt, title } = segment;
  const isUpcoming = toPhoneTime(Date.parse(startAt)) > shownAt;
  // The channel isn't a prop but comes from useChannel, which also supplies the login step for a
  // viewer who must log in before setting a reminder.
  const channel = useChannel();
  // Owners get no reminder button for their own stream, even when it is still to come.
  const isOwn = useIsOwnChannel(channel.id);
  // As on the card, the first category stands for the stream. Pressing one without a slug closes
  // the sheet and opens nothing.
  const category = segment.categories?.[0];
  return (
    <View style={styles.column} testID={testID}>
      <Title>{formatMessage(isUpcoming ? messages.upcoming : messages.started)}</Title>
      <CoreText bold>{title || formatMessage(messages.untitled)}</CoreText>
      {category && (
        <CoreInteractive
          onPress={() => onLeave(() => category.slug && hostNavigation.openCategory(category.slug))}
          hitSlop={spacing.s0150}
          style={styles.category}
          testID="channel-profile-schedule-detail-category"
        >
          <CoreText color="link">{category.displayName}</CoreText>
        </CoreInteractive>
      )}
      <CoreText>
        {formatMessage(messages.dateAndTime, { date: formatDate(startAt), time: formatTime(startAt) })}
      </CoreText>
      {isUpcoming && !isOwn && (
        <RemindMeButton
          segment={{ id, startAt, hasReminder: segment.hasReminder === true }}
          displayName={channel.displayName}
          onDone={onDone}
          onRequireLogin={() => onLeave(channel.requireLogin)}
          testID="channel-profile-schedule-detail-remind"
        />
      )}
      <Button onPress={onDone} testID="channel-profile-schedule-detail-done">
        {formatMessage(messages.segmentDone)}
      </Button>
    </View>
  );
}

/**
 * Watching goes through onLeave, so the player opens after the sheet has closed, while the second
 * button merely closes it.
 */
function ScheduleVideoDetail({ video, onDone, onLeave, testID }: DetailProps & { video: ScheduleVideo }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.column} testID={testID}>
      <Title>{formatMessage(messages.videoHeading)}</Title>
      {!!video.previewThumbnailURL && (
        <CoreImage src={video.previewThumbnailURL} alt="" style={styles.thumbnail} />
      )}
      <CoreText bold>{video.videoTitle}</CoreText>
      <Button
        onPress={() => onLeave(() => hostNavigation.openVod(video.id))}
        testID="channel-profile-schedule-detail-watch"
      >
        {formatMessage(messages.watch)}
      </Button>
      <Button variant="secondary" onPress={onDone} testID="channel-profile-schedule-video-detail-done">
        {formatMessage(messages.videoDone)}
      </Button>
    </View>
  );
}

/** The details of a row. Opens when it mounts; unmount it in `onClosed`. */
export function ScheduleDetailSheet({ item, onClosed }: { item: ScheduleItem; onClosed(): void }) {
  const { formatMessage } = useIntl();
  // Nothing here sets this back to true. A sheet that stayed mounted after closing would not open
  // for another item, which is why the parent has to unmount it.
  const [isOpen, setOpen] = useState(true);
  const close = () => setOpen(false);
  // Deferring an action closes the sheet through the same close function as the buttons, and keeps
  // the action until onClosed below.
  const deferred = useDeferUntilClosed({ show: isOpen, onClose: close });
  const detail = {
    onDone: close,
    onLeave: deferred.deferUntilClosed,
    testID: 'channel-profile-schedule-detail',
  };
  return (
    <BottomSheet
      visible={isOpen}
      onClose={close}
      onClosed={() => {
        // The held action goes first, while this component is still mounted, since the parent's
        // callback then removes it.
        deferred.onClosed();
        onClosed();
      }}
      accessibilityLabel={formatMessage(messages.details)}
    >
      {item.kind === 'segment' ? (
        <ScheduleSegmentDetail {...detail} segment={item.segment} />
      ) : (
        <ScheduleVideoDetail {...detail} video={item.video} />
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  // The sheet pads the sides.
  column: { gap: spacing.s0200, paddingVertical: spacing.s0200 },
  category: { alignSelf: 'flex-start' },
  thumbnail: { width: '100%', height: 196, borderRadius: 8 },
});
