import { defineMessages } from '#app/components';

export const messages = defineMessages({
  untitled: { id: 'ProfileSchedule.untitled', defaultMessage: 'Untitled stream' },
  timeRange: { id: 'ProfileSchedule.timeRange', defaultMessage: '{startTime} – {endTime}' },
  upcoming: { id: 'ProfileSchedule.upcoming', defaultMessage: 'Upcoming Stream' },
  started: { id: 'ProfileSchedule.started', defaultMessage: 'Scheduled Stream' },
  videoHeading: { id: 'ProfileSchedule.videoHeading', defaultMessage: 'Scheduled Stream' },
  dateAndTime: { id: 'ProfileSchedule.dateAndTime', defaultMessage: '{date} · {time}' },
  segmentDone: { id: 'ProfileSchedule.segmentDone', defaultMessage: 'Done' },
  videoDone: { id: 'ProfileSchedule.videoDone', defaultMessage: 'Done' },
  watch: { id: 'ProfileSchedule.watch', defaultMessage: 'Watch Past Broadcast' },
  edit: { id: 'ProfileSchedule.edit', defaultMessage: 'Edit Schedule' },
  undated: { id: 'ProfileSchedule.undated', defaultMessage: 'Past Broadcasts' },
  yesterday: { id: 'ProfileSchedule.yesterday', defaultMessage: 'Yesterday' },
  today: { id: 'ProfileSchedule.today', defaultMessage: 'Today' },
  tomorrow: { id: 'ProfileSchedule.tomorrow', defaultMessage: 'Tomorrow' },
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
