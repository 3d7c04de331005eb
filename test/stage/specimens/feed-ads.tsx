/*
 * Mounts the discovery feed's headliner ad with a real Apollo client over HTTP and a platform
 * whose analytics write to the screen. A press mounts the container, its tracking calls reach the
 * replaced track function, and the list below grows.
 */
import { ApolloClient, HttpLink, InMemoryCache } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { useState } from 'react';
import { View } from 'react-native';
import { Button, CoreText, OverlayProvider } from '#app/components';
import { endpoints, PlatformProvider } from '#app/platform';
import { HeadlinerAdContainer } from '#app/screens/discovery-feed/ads';
import { AuthProvider, AuthSession } from '#app/session';
import { createTestPlatform } from '../../kit/platform';
import type { Specimens } from '../specimen';

/** Asks the stand-in for an ad on each press, and lists what the ad tracks. */
function Headliner() {
  // Zero means no ad yet. Later values are the container's key, so another press discards the old
  // ad and mounts a new one.
  const [mounts, setMounts] = useState(0);
  const [events, setEvents] = useState<string[]>([]);
  // Created once, so that a tracked event, which renders again, doesn't replace the client or
  // session.
  const [{ services, client, session }] = useState(() => {
    const { platform } = createTestPlatform();
    // Appends through an updater because this closure outlives the render that made it and would
    // otherwise see an old list.
    const track = (event: string, properties?: Record<string, unknown>) =>
      setEvents((before) => [...before, `${event} (${properties?.format_name})`]);
    return {
      services: { ...platform, analytics: { ...platform.analytics, track } },
      session: new AuthSession(),
      client: new ApolloClient({
        cache: new InMemoryCache(),
        link: new HttpLink({ uri: endpoints().graphql }),
      }),
    };
  });
  return (
    <PlatformProvider services={services}>
      <AuthProvider session={session} clientId="stage">
        <ApolloProvider client={client}>
          <OverlayProvider>
            <View style={{ gap: 8, minHeight: mounts > 0 ? 640 : 0 }}>
              <Button onPress={() => setMounts(mounts + 1)}>Request a headliner</Button>
              {mounts > 0 && <HeadlinerAdContainer key={mounts} isOnScreen />}
              <CoreText testID="headliner-events">{events.join('\n')}</CoreText>
            </View>
          </OverlayProvider>
        </ApolloProvider>
      </AuthProvider>
    </PlatformProvider>
  );
}

export default { Headliner } satisfies Specimens;
