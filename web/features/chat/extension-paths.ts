/*
 * Builds extension paths in one form for the dashboard site and another elsewhere, encoding each
 * id or login into a single segment.
 */
import { isDashboardSite } from '#web/platform';

export function extensionPath(extensionID: string, version?: string | null): string {
  const segment = encodeURIComponent(version ? `${extensionID}-${version}` : extensionID);
  return isDashboardSite() ? `/extensions/${segment}` : `/ext/${segment}`;
}

export function manageExtensionsPath(channelLogin: string): string {
  const login = encodeURIComponent(channelLogin);
  return isDashboardSite() ? `/u/${login}/extensions/manage` : `/${login}/dashboard/extensions/manage`;
}
