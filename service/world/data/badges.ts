/** The badges that every channel knows. Set and version name one, as the tags of a chat line do: "vip/1". */
export const GLOBAL_BADGES = [
  { setID: 'broadcaster', version: '1', title: 'Broadcaster' },
  { setID: 'staff', version: '1', title: 'Staff' },
  { setID: 'lead_moderator', version: '1', title: 'Lead Moderator' },
  { setID: 'moderator', version: '1', title: 'Moderator' },
  { setID: 'vip', version: '1', title: 'VIP' },
  { setID: 'partner', version: '1', title: 'Verified' },
  { setID: 'founder', version: '0', title: 'Founder' },
  { setID: 'nimbo', version: '1', title: 'Nimbo' },
  { setID: 'subscriber', version: '0', title: 'Subscriber' },
  { setID: 'sub-gifter', version: '1', title: 'Sub Gifter' },
  { setID: 'sub-gifter', version: '5', title: '5 Gift Subs' },
  { setID: 'sub-gifter', version: '10', title: '10 Gift Subs' },
  { setID: 'sub-gifter', version: '25', title: '25 Gift Subs' },
  { setID: 'sub-gifter', version: '50', title: '50 Gift Subs' },
  { setID: 'zibs', version: '1', title: 'Cheer 1' },
  { setID: 'zibs', version: '100', title: 'Cheer 100' },
  { setID: 'zibs', version: '1000', title: 'Cheer 1000' },
  { setID: 'no_audio', version: '1', title: 'Watching without audio' },
  { setID: 'watch-streak', version: '10', title: 'Ten streams in a row' },
];

/** Months after which a subscriber's badge changes. */
export const SUBSCRIBER_MONTHS = [0, 3, 6, 12, 24, 36];
