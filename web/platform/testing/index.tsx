import { ApolloProvider } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, vi } from 'vitest';
import { WebSocket } from 'ws';
import { endpoints, endpointsAt } from '#app/platform';
import { type Service, startService } from '../../../service';
import type { ServiceRecord } from '../../../service/records';
import { __resetPageCoreForTests, getGraphQLClient } from '../core';

/** Starts the page anew with these cookies, as a new document would. */
export function loadPageWith(cookies: Record<string, string>): void {
  const pairs = Object.entries(cookies).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  vi.spyOn(document, 'cookie', 'get').mockReturnValue(pairs.join('; '));
  __resetPageCoreForTests();
}

/** Gives each test of the file a real stand-in service, and a page that is signed in there as "me". */
export function setUpPage() {
  let service: Service;
  beforeEach(async () => {
    service = await startService();
    const { origin, context } = service;
    endpoints.install(endpointsAt(origin));
    window.__pageConfig = { crashReportDsn: `${origin.replace('//', '//0@')}/1` };
    // The test DOM's socket would send an origin that the service refuses.
    vi.stubGlobal('WebSocket', WebSocket);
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
