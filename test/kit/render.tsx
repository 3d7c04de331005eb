/*
 * Renders components and hooks inside the app's providers, with test doubles for whatever the
 * options leave out. `TestProviders` builds the tree, and the two helpers at the end pass it to
 * Testing Library as the wrapper. The doubles live in component state, so they survive a rerender,
 * while each new render call gets its own.
 */
import type { ApolloClient } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { render, renderHook } from '@testing-library/react';
import { type ReactElement, type ReactNode, useState } from 'react';
import { IntlProvider } from 'react-intl';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { OverlayProvider, SheetHost, SnackbarProvider, ThemeProvider } from '#app/components';
import { PlatformProvider, type PlatformServices } from '#app/platform';
import { PubsubClientProvider, type PushClient } from '#app/pubsub/client';
import { AuthProvider, AuthSession } from '#app/session';
import { createTestGraphQLClient, type GraphQLAnswers } from './graphql';
import { createTestPlatform } from './platform';

export interface ProvidersOptions {
  platform?: PlatformServices;
  push?: PushClient;
  /** Responses by operation name, or a whole client. Without either, every operation stays pending. */
  graphql?: GraphQLAnswers | ApolloClient;
  /** The session to use. By default nobody is signed in. */
  session?: AuthSession;
}

/**
 * Both kinds are plain objects to the caller, so a client is told apart by its `watchQuery`
 * method.
 */
const isClient = (graphql: ProvidersOptions['graphql']): graphql is ApolloClient =>
  typeof graphql?.watchQuery === 'function';

/** The providers that every screen needs. */
export function TestProviders({
  platform,
  push,
  graphql,
  session,
  children,
}: ProvidersOptions & { children?: ReactNode }) {
  // Created once for all renders, as in the app.
  const [services] = useState(() => platform ?? createTestPlatform().platform);
  // Read at the first render only: other responses passed in a later render have no effect.
  // `platform` and `push`, when given, are read at each render.
  const [client] = useState(() => (isClient(graphql) ? graphql : createTestGraphQLClient(graphql).client));
  const [authSession] = useState(() => session ?? new AuthSession());
  return (
    <PlatformProvider services={platform ?? services}>
      <AuthProvider session={authSession} clientId="app">
        <ApolloProvider client={client}>
          <IntlProvider locale="en">
            <PubsubClientProvider client={push ?? null}>
              <ThemeProvider>
                <SafeAreaProvider initialMetrics={SCREEN}>
                  <SnackbarProvider>
                    <OverlayProvider>
                      <SheetHost>{children}</SheetHost>
                    </OverlayProvider>
                  </SnackbarProvider>
                </SafeAreaProvider>
              </ThemeProvider>
            </PubsubClientProvider>
          </IntlProvider>
        </ApolloProvider>
      </AuthProvider>
    </PlatformProvider>
  );
}

/**
 * Given in advance, so that the safe area provider renders its children at once instead of waiting
 * for a measurement.
 */
const SCREEN = {
  frame: { x: 0, y: 0, width: 390, height: 780 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

export const renderWithProviders = (element: ReactElement, options: ProvidersOptions = {}) =>
  render(element, {
    // Made once per call, so a rerender meets the same component type and keeps the client and the
    // session.
    wrapper: ({ children }: { children?: ReactNode }) => (
      <TestProviders {...options}>{children}</TestProviders>
    ),
  });

/**
 * The comma after `Result` keeps the parser from reading the type parameter as a JSX tag.
 */
export const renderHookWithProviders = <Result,>(useHook: () => Result, options: ProvidersOptions = {}) =>
  renderHook(useHook, { wrapper: ({ children }) => <TestProviders {...options}>{children}</TestProviders> });
