import type { Parser } from './wire';

export interface PushTopic<T> {
  /** Null while an id is missing; then nothing is subscribed. */
  topic: string | null;
  /** Made once for each kind of topic: a subscription lasts as long as its parser. */
  parser: Parser<T>;
}

/** Callers pass what they have; whatever isn't text with something in it names no topic. */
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

/** What a viewer gets to hear of a channel because of who they are there. */
export const viewerInChannelTopic =
  <T>(prefix: `${string}.`, parser: Parser<T>) =>
  (userID: TopicId, channelID: TopicId): PushTopic<T> =>
    named(prefix, [userID, channelID], parser);
