import { useAppRoute } from '#app/navigation';
import { LiveTheatreScreen } from './live/live-theatre-screen';
import { VodScreen } from './vod';

/** The one place where the app shows a channel or a past broadcast. */
export function TheatreScreen() {
  const route = useAppRoute<'Theatre'>().params;
  if (route?.videoId) return <VodScreen videoId={route.videoId} route={route} />;
  return <LiveTheatreScreen />;
}
