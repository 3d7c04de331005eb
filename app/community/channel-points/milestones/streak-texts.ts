import { defineMessages } from '#app/components';

export const streakMessages = defineMessages({
  name: { id: 'WatchStreak.name', defaultMessage: 'Watch Streak' },
  title: { id: 'WatchStreak.title', defaultMessage: 'Your Watch Streak: {streak}' },
  missed: { id: 'WatchStreak.missed', defaultMessage: 'You missed a stream!' },
  reset: { id: 'WatchStreak.reset', defaultMessage: 'Your watch streak reset because you missed a stream' },
  whereIsIt: { id: 'WatchStreak.whereIsIt', defaultMessage: "Where's my streak?" },
  calculating: {
    id: 'WatchStreak.calculating',
    defaultMessage: 'Still calculating...Try refreshing the page!',
  },
  reached: {
    id: 'WatchStreak.reached',
    defaultMessage: 'You have earned an extra <points></points>{bonus, number}!',
  },
  remaining: {
    id: 'WatchStreak.remaining',
    defaultMessage:
      '{remaining, plural, one {# more stream until extra <points></points>{bonus, number} reward} other {# more streams until extra <points></points>{bonus, number} reward}}',
  },
  points: { id: 'WatchStreak.points', defaultMessage: 'Channel Points' },
  saveLive: {
    id: 'WatchStreak.saveLive',
    defaultMessage:
      "{count, plural, one {Watch this live stream and you'll be able to save your current #-stream streak} other {Watch this live stream and you'll be able to save your current #-stream streak}}",
  },
  saveOffline: { id: 'WatchStreak.saveOffline', defaultMessage: 'Watch {channel} in the next {duration}!' },
  share: { id: 'WatchStreak.share', defaultMessage: 'Share' },
  shared: { id: 'WatchStreak.shared', defaultMessage: 'Shared' },
  save: { id: 'WatchStreak.save', defaultMessage: 'Save Streak' },
  learnMore: { id: 'WatchStreak.learnMore', defaultMessage: 'Learn More' },
});
