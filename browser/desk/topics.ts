/** The sections of "Things to try", each with the titles of its domains. Those for newcomers come first. */
const TOPICS: Record<string, readonly string[]> = {
  Watching: [
    'Playback',
    'The vertical stage',
    'First run and gestures',
    'Rewind and past broadcasts',
    'Streams',
    'Guests',
    'Co-streams',
    'Extensions',
    'Follows',
    'Follow nudge',
    'Channel profiles',
    'Profile tabs',
  ],
  Chat: [
    'Chat',
    'Chat room',
    'Chat commands',
    'Who is in chat',
    'Viewer card',
    'Shared chat',
    'Private callouts',
    'Chat restrictions',
  ],
  'Feed and recaps': [
    'Feed',
    'Subfeeds',
    'Categories',
    'Videos and clips',
    'Followed channels',
    'The Following tab',
    'Continue watching',
    'Stories',
    'Commerce tags',
    'Recommendation feedback',
    'Recaps in the feed',
    'Recaps',
  ],
  Clips: ['Clips', 'Clip reactions', 'Clip comments', 'Clip editor', 'Who may clip'],
  'Emotes and looks': ['Emotes', 'Emote chests', 'GIFs', 'Name colour and badges', 'Message effects'],
  'Points and rewards': [
    'Channel points',
    'Emote unlocks',
    'Community goals',
    'Predictions',
    'Watch streaks',
    'Weekly rewards',
    'Drops',
    'Community pages',
  ],
  'Community events': [
    'Polls',
    'Pinned messages',
    'Raids',
    'Shout-outs',
    'Creator goals',
    'Leaderboards',
    'Zelvane',
    'Trovik',
    'Request to join',
  ],
  Purchases: [
    'Subscriptions',
    'Nimbo',
    'Buying Zibs',
    'Cheering',
    'The platform store',
    'Boosts and campaigns',
    'Money banners',
  ],
  Moderation: [
    'Moderation',
    'Held messages',
    'Mod logs',
    'Moderation pages',
    'Moderation widgets',
    'Suspicious users',
    'Shield Mode',
  ],
  'Safety and account': [
    'Reports',
    'Content labels',
    'Age verification',
    'Account safety',
    'Challenges',
    'Web pages',
    'Accounts',
  ],
  Ads: ['Ad breaks', 'Display ads', 'Sponsorships', 'Feed ads', 'Audience measurement'],
  'Developer tools': ['Staff tools'],
};

/** Sorts the domains into topics. Those that no topic names come last, under "More". */
export function byTopic<Group extends { title: string }>(groups: readonly Group[]): [string, Group[]][] {
  // Needed only to find the domains that are left over for "More".
  const named = Object.values(TOPICS).flat();
  // Goes through the titles and not the groups, so the order within a topic is that of the table,
  // whatever order the groups arrive in. Groups with the same title are all kept, and a title
  // without a group adds nothing. Given Polls, Playback and Chat, this fills "Watching" with
  // Playback, "Chat" with Chat and "Community events" with Polls, and leaves the other topics
  // empty.
  const topics = Object.entries(TOPICS).map(([topic, titles]): [string, Group[]] => [
    topic,
    titles.flatMap((title) => groups.filter((group) => group.title === title)),
  ]);
  // Titles must match exactly, capitals included. A domain that is new or renamed lands here
  // instead of vanishing from the list.
  topics.push(['More', groups.filter(({ title }) => !named.includes(title))]);
  // Drops the topics that got no groups, "More" among them, so an empty input gives an empty list.
  return topics.filter(([, members]) => members.length > 0);
}
