import { useAppRoute } from '#app/navigation';
import { LiveTheatreScreen } from './live/live-theatre-screen';
import { VodHostHandoff } from './vod';

/** The one place where the app shows a channel or a past broadcast. */
export function TheatreScreen() {
  const { videoId, vodTimestamp } = useAppRoute<'Theatre'>().params ?? {};
  if (videoId) return <VodHostHandoff videoId={videoId} timestampSeconds={vodTimestamp} />;
  return <LiveTheatreScreen />;
}
