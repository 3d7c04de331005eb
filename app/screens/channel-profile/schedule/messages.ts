/*
 * Holds the texts of the schedule tab in one table, which its cards, detail sheet, edit button and
 * placeholder format through react-intl.
 */
import { defineMessages } from '#app/components';

/**
 * The names in braces must match the values that callers pass: timeRange, for one, is given
 * startTime and endTime. Two pairs of entries share their English wording, the stream headings and
 * the "Done" buttons, but have separate IDs, so a translation can word them differently. Keep the
 * IDs apart when editing.
 */
export const messages = defineMessages({
  untitled: { id: '/MZlNN', defaultMessage: 'Untitled stream' },
  timeRange: { id: 'HJYzcX', defaultMessage: '{startTime} – {endTime}' },
  upcoming: { id: 'IKClE4', defaultMessage: 'Upcoming Stream' },
  started: { id: 'hHTAWi', defaultMessage: 'Scheduled Stream' },
  videoHeading: { id: '4Nof0O', defaultMessage: 'Scheduled Stream' },
  dateAndTime: { id: 'eJ+j7J', defaultMessage: '{date} · {time}' },
  segmentDone: { id: 'mIlS7L', defaultMessage: 'Done' },
  videoDone: { id: '3kaRt+', defaultMessage: 'Done' },
  watch: { id: 'iFCt8v', defaultMessage: 'Watch Past Broadcast' },
  edit: { id: 'QXK8HK', defaultMessage: 'Edit Schedule' },
  undated: { id: 'xW1bcm', defaultMessage: 'Past Broadcasts' },
  yesterday: { id: 'ovNGKp', defaultMessage: 'Yesterday' },
  today: { id: 'pcRKId', defaultMessage: 'Today' },
  tomorrow: { id: 'yT2y6n', defaultMessage: 'Tomorrow' },
  nextStream: { id: 'ProfileSchedule.nextStream', defaultMessage: 'Next stream' },
  streamedAgo: { id: 'ProfileSchedule.streamedAgo', defaultMessage: 'Streamed {age}' },
  details: { id: 'ProfileSchedule.details', defaultMessage: 'Stream details' },
  empty: { id: 'ProfileSchedule.empty', defaultMessage: 'No streams scheduled' },
  emptyOwn: { id: 'ProfileSchedule.emptyOwn', defaultMessage: 'Let your viewers know when to come back.' },
  emptyOther: {
    id: 'ProfileSchedule.emptyOther',
    defaultMessage: '{displayName} has not announced a stream yet.',
  },
});
