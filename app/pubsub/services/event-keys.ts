// The highlight stack and the events bar use the same key for an event, so a dismissal applies to both.
const key = (prefix: string) => (id: string) => prefix + id;

export const channelPollKey = key('channel-poll-');
export const dropsKey = key('drop-available-');
export const giftSubKey = key('gift-sub-');
export const pinnedChatKey = key('pinned-');
export const predictionKey = key('prediction-');
export const raidKey = key('raid-');
export const requestToJoinKey = key('request-to-join-');
export const sharedChatKey = key('shared-chat-');
export const shoutoutKey = key('shoutout-');
