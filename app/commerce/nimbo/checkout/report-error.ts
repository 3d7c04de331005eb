/*
 * Sends a Nimbo commerce error to the error reporter and analytics together, tagged by category;
 * if either service is absent, nothing is sent and the caller isn't told.
 */
import type { PlatformServices } from '#app/platform';
import { reportErrorToSentryAndKavel } from '#app/telemetry';

export function reportNimboError(
  services: PlatformServices | null,
  error: unknown,
  category: 'purchase' | 'pricing',
  additionalInfo: Record<string, string>,
): void {
  if (!services?.errorReporter || !services.analytics) return;
  reportErrorToSentryAndKavel(services.errorReporter, services.analytics, error, {
    level: 'error',
    tags: { vx_error_type: 'nimbo-commerce', vx_category: category },
    componentName: 'NimboTray',
    additionalInfo,
  });
}
