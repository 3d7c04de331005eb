import { memo } from 'react';
import { useTheatreStoreApi } from '#app/theatre-session';
import { useTheatreAvatarPrefetch, useTheatreSurfaceLifecycle } from '#app/theatre-session/entry';
import { InStreamAdServices } from '../ads/in-stream';
import { IsolatedServices } from './isolated-services';
import type { TheatreServicesProps } from './theatre-services';
import { useTheatreAnalytics } from './use-theatre-analytics';

/** The few services that must run before the player loads. All others belong in `TheatreServices`. */
export const PlayerServices = memo(function PlayerServices(props: TheatreServicesProps) {
  return (
    <IsolatedServices
      services={{
        // A pre-roll's first cues come with the first frame.
        InStreamAds: <InStreamAdServices />,
        PlayerHooks: <PlayerHooks {...props} />,
      }}
    />
  );
});

function PlayerHooks(props: TheatreServicesProps): null {
  const store = useTheatreStoreApi();
  useTheatreSurfaceLifecycle({ onFullScreenChange: store.getState().setTheatreFullScreen });
  useTheatreAvatarPrefetch(props.channel.login);
  useTheatreAnalytics(props);
  return null;
}
