import { useApolloClient } from '@apollo/client/react';
import { useEffect, useLayoutEffect, useState } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { lifecycle } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';
import {
  CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY,
  mapReplayPage,
  nextReplayPageVariables,
  replayPageVariables,
} from '../data';
import { createReplay, type Replay, type ReplayOptions } from './replay';

export interface ReplaySource extends Pick<ReplayOptions, 'startSeconds' | 'firstPage' | 'linkedOffset'> {
  videoId: string;
}

/** Runs a chat replay that follows the theatre's playhead. The source is read once. */
export function useReplay({ videoId, ...source }: ReplaySource, blockedUserIds: ReadonlySet<string>): Replay {
  const client = useApolloClient();
  const theatre = useTheatreStoreApi();
  const [replay] = useState(() =>
    createReplay({
      ...source,
      blockedUserIds,
      getVideoLength: () => theatre.getState().playbackDuration,
      async fetchPage(request) {
        const { data, error } = await client.query({
          query: CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY,
          variables:
            'after' in request
              ? nextReplayPageVariables(videoId, request.after)
              : replayPageVariables(videoId, request.startSeconds),
          // Hours of chat would stay in the cache after the theatre has closed.
          fetchPolicy: 'no-cache',
          context: ALLOWS_FAILED_ENTRIES,
        });
        if (error && !data?.video?.comments?.edges) throw error;
        return mapReplayPage(data);
      },
    }),
  );
  useLayoutEffect(() => replay.setBlockedUserIds(blockedUserIds), [replay, blockedUserIds]);
  useEffect(() => {
    function follow(): void {
      // Nobody reads in the background, but Android would keep every new line until the return. Whoever has scrolled up gets no
      // new lines anyway, and would lose their place to a single long step.
      const isHeld = lifecycle().getState() === 'background' && !replay.store.getState().isPaused;
      if (!isHeld) replay.setPlayhead(theatre.getState().playbackPosition);
    }
    follow();
    const stop = replay.start();
    const unsubscribe = theatre.subscribe(({ playbackPosition }, before) => {
      if (playbackPosition !== before.playbackPosition) follow();
    });
    const returns = lifecycle().subscribe(follow);
    return () => {
      returns.remove();
      unsubscribe();
      stop();
    };
  }, [replay, theatre]);
  return replay;
}
