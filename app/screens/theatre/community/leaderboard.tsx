import type { Clipping } from '#app/clips/create';
import { ChannelLeaderboardService } from '#app/community/leaderboards/service';
import { useAfterFirstFrame, useChannel } from '#app/theatre-session';

export function Leaderboard({ clipping }: { clipping: Clipping }) {
  const { id, viewer } = useChannel();
  const isReady = useAfterFirstFrame();
  if (!id || !isReady) return null;
  return <ChannelLeaderboardService key={`${id} ${viewer.isLoggedIn}`} channelID={id} clipping={clipping} />;
}
