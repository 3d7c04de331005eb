import { ApolloProvider } from '@apollo/client/react';
import { assertValidSchema } from 'graphql';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, vi } from 'vitest';
import { WebSocket } from 'ws';
import { endpoints, endpointsAt, noop } from '#app/platform';
import { type Service, startService } from '../../../service';
import { currentSchema } from '../../../service/graphql/schema';
import type { ServiceRecord } from '../../../service/records';
import { __resetPageCoreForTests, getGraphQLClient } from '../core';

/** Like a browser's socket, doesn't throw an error that nobody listens for, such as a close while it connects. */
class QuietSocket extends WebSocket {
  constructor(url: string) {
    super(url);
    this.on('error', noop);
  }
}

/** Starts the page again with these cookies, as a new document would. */
export function loadPageWith(cookies: Record<string, string>): void {
  const pairs = Object.entries(cookies).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  vi.spyOn(document, 'cookie', 'get').mockReturnValue(pairs.join('; '));
  __resetPageCoreForTests();
}

/** Gives each test of the file a real stand-in service, and a page that is signed in there as "me". */
export function setUpPage() {
  // The service shares the test's thread. Left to the first request, building the schema would use up a `waitFor`.
  assertValidSchema(currentSchema());
  let service: Service;
  beforeEach(async () => {
    service = await startService();
    const { origin, context } = service;
    endpoints.install(endpointsAt(origin));
    window.__pageConfig = { crashReportDsn: endpoints().crashReports };
    // The test DOM's socket would send an origin that the service refuses.
    vi.stubGlobal('WebSocket', QuietSocket);
    for (const channel of ['log', 'info', 'warn', 'error'] as const)
      vi.spyOn(console, channel).mockReturnValue();
    const user = { id: context.world.userByLogin('me')?.id, login: 'me', authToken: 'viewer-token' };
    loadPageWith({ 'dravenne-user': JSON.stringify(user), unique_id: 'device-1', language: 'en' });
  });
  afterEach(async () => {
    vi.useRealTimers();
    __resetPageCoreForTests();
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
    await service.close();
  });
  return {
    service: () => service,
    idOf: (login: string) => service.context.world.userByLogin(login)?.id ?? '',
    records: (kind: string, name?: string) =>
      (service.control('records', { kind, name }) as ServiceRecord[]).map(({ details }) => details),
  };
}

export const PageProviders = ({ children }: { children: ReactNode }) => (
  <ApolloProvider client={getGraphQLClient()}>{children}</ApolloProvider>
);
