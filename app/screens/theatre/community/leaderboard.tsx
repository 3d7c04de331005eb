import { Fragment, useMemo } from 'react';
import type { Clipping } from '#app/clips/create';
import { useChannelLeaderboard } from '#app/community/leaderboards';
import { ChannelLeaderboardService } from '#app/community/leaderboards/service';
import { useOpenedOnce } from '#app/components';
import { noop } from '#app/platform';
import { useAfterFirstFrame, useChannel } from '#app/theatre-session';
import { StandaloneViewerCard } from '../chat/panel';

/** The card that a name on a board opens. It needs no chat panel, so it works on every stage. */
function RankedViewerCard() {
  const { openCard: login, closeCard = noop } = useChannelLeaderboard() ?? {};
  const target = useMemo(() => (login ? ({ kind: 'viewer', login } as const) : null), [login]);
  return useOpenedOnce(target !== null) && <StandaloneViewerCard target={target} close={closeCard} />;
}

export function Leaderboard({ clipping }: { clipping: Clipping }) {
  const { id, viewer } = useChannel();
  const isReady = useAfterFirstFrame();
  if (!id || !isReady) return null;
  return (
    <Fragment key={`${id} ${viewer.isLoggedIn}`}>
      <ChannelLeaderboardService channelID={id} clipping={clipping} />
      <RankedViewerCard />
    </Fragment>
  );
}
