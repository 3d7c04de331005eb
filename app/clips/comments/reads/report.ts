/*
 * Reports a failed comments operation to error tracking and analytics, tagged with its name and
 * the clip's slug; without platform services it returns early and the failure goes unreported.
 */
import type { PlatformServices } from '#app/platform';
import { reportErrorToSentryAndKavel } from '#app/telemetry';

export function reportClipCommentsFailure(
  { platform, clipSlug }: { platform: PlatformServices | null; clipSlug: string },
  error: unknown,
  operation: string,
): void {
  if (!platform) return;
  reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, {
    level: 'error',
    tags: { vx_error_type: 'gql-network', vx_operation: operation },
    componentName: 'ClipComments',
    additionalInfo: { clipSlug },
  });
}
