import { render } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { PlatformProvider, type PlatformServices } from '../../app/platform';
import { createTestPlatform } from './platform';

export interface ProvidersOptions {
  platform?: PlatformServices;
}

/** What every screen finds above itself. */
export function TestProviders({ platform, children }: ProvidersOptions & { children?: ReactNode }) {
  return <PlatformProvider services={platform ?? createTestPlatform().platform}>{children}</PlatformProvider>;
}

export function renderWithProviders(element: ReactElement, options: ProvidersOptions = {}) {
  // One value for all drawings, as in the app.
  const platform = options.platform ?? createTestPlatform().platform;
  return render(element, {
    wrapper: ({ children }: { children?: ReactNode }) => (
      <TestProviders {...options} platform={platform}>
        {children}
      </TestProviders>
    ),
  });
}
