import type { ReactNode } from 'react';
import { DEBUG_TOOLS_ENABLED, useMaybeFlagString } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';

const CRASH_SERVICE_FLAG = 'rn-debug-crash-service';

/** Mounts headless services by name. One that crashes ends alone, and starts again with the next channel. */
export function IsolatedServices({ services }: { services: Record<string, ReactNode> }) {
  const { id } = useChannel();
  return Object.entries(services).map(([name, service]) => (
    <ErrorBoundary key={name} name={name} resetKeys={[id]}>
      {DEBUG_TOOLS_ENABLED && <CrashSwitch service={name} />}
      {service}
    </ErrorBoundary>
  ));
}

/** In developer builds, crashes the service that the flag names. */
function CrashSwitch({ service }: { service: string }): null {
  if (useMaybeFlagString(CRASH_SERVICE_FLAG, '') === service) throw new Error(`${service} crashed on demand`);
  return null;
}
