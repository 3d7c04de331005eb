// The follow press, shared by the shout-out's card and the events bar's sheet.

export { type ShoutoutHighlightPayload, shoutoutEventToHighlightPayload } from '../payload';
export { shoutoutMessages, useShoutoutFollow } from './use-shoutout-follow';
