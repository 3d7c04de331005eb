import { useMemo } from 'react';
import { useKeyedState } from '#app/platform';
import { contentPolicyProperties, type PushTopic, type VideoPlaybackMessage, videoPlayback } from '../topics';
import { usePubsubTopic, usePubsubTopicOptional } from './topic-hooks';

export interface StreamEndedLatch {
  /** Whether the stream has ended; null while the channel's state is unknown. */
  ended: boolean | null;
  markLive(): void;
  markEnded(): void;
}

/**
 * Whether the channel's stream has ended, with callbacks to mark what the caller learns elsewhere. The
 * result's identity changes only with its value.
 */
export function useStreamEndedLatch(channelId: string): StreamEndedLatch {
  const [ended, setEnded] = useKeyedState<boolean | null>(channelId, null);
  usePubsubTopic(videoPlayback(channelId), ({ type }) => {
    if (type === 'stream-down') setEnded(true);
    if (type === 'stream-up') setEnded(false);
  });
  return useMemo(
    () => ({ ended, markLive: () => setEnded(false), markEnded: () => setEnded(true) }),
    [ended, setEnded],
  );
}

export const useStreamEnded = (channelId: string): boolean | null => useStreamEndedLatch(channelId).ended;

export interface ViewCount {
  viewers: number | null;
  costreamViewers: number | null;
  costreamStatus: string | null;
  collaborationViewers: number | null;
  collaborationStatus: string | null;
}

const NOT_COUNTED: ViewCount = {
  viewers: null,
  costreamViewers: null,
  costreamStatus: null,
  collaborationViewers: null,
  collaborationStatus: null,
};
const COUNTS = Object.keys(NOT_COUNTED) as (keyof ViewCount)[];

type SubscribeToPlayback = (
  topic: PushTopic<VideoPlaybackMessage>,
  onMessage: (message: VideoPlaybackMessage) => void,
) => void;

function useViewCountBy(useTopic: SubscribeToPlayback, channelId: string | null | undefined): ViewCount {
  const [count, setCount] = useKeyedState(channelId, NOT_COUNTED);
  useTopic(videoPlayback(channelId), (message) => {
    if (message.type !== 'viewcount') return;
    const { type: _type, ...next } = message;
    setCount((held) => (COUNTS.every((name) => held[name] === next[name]) ? held : next));
  });
  return count;
}

export const useViewCount = (channelId: string | null | undefined): ViewCount =>
  useViewCountBy(usePubsubTopic, channelId);

export const useViewCountOptional = (channelId: string | null | undefined): ViewCount =>
  useViewCountBy(usePubsubTopicOptional, channelId);

/** Whether the channel declares branded content. Returns the caller's value until one is pushed. */
export function useHasBrandedContent(channelId: string | null | undefined, fallback: boolean): boolean {
  const [pushed, setPushed] = useKeyedState<boolean | null>(channelId, null);
  usePubsubTopic(contentPolicyProperties(channelId), ({ hasBrandedContent }) => {
    if (hasBrandedContent !== null) setPushed(hasBrandedContent);
  });
  return pushed ?? fallback;
}
