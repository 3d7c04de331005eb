import type { Parser } from './wire';

export interface PushTopic<T> {
  /** Null while an id is missing; then nothing is subscribed. */
  topic: string | null;
  /** Made once for each kind of topic: a subscription lasts as long as its parser. */
  parser: Parser<T>;
}

/** Any id a caller has; anything but a non-empty string yields no topic. */
export type TopicId = string | null | undefined | false;

const named = <T>(prefix: string, ids: TopicId[], parser: Parser<T>): PushTopic<T> => ({
  topic: ids.every((id) => typeof id === 'string' && id !== '') ? prefix + ids.join('.') : null,
  parser,
});

/** The topics of one channel or one viewer. */
export const pushTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (id: TopicId): PushTopic<T> =>
    named(prefix, [id], parser);

/** A topic for one viewer in one channel. */
export const viewerInChannelTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (userID: TopicId, channelID: TopicId): PushTopic<T> =>
    named(prefix, [userID, channelID], parser);
