import { type AnalyticsProperties, getViewerHasNimbo, type PlatformSession } from '#app/platform';
import { CLIENT_APP } from '#app/session';
import { getKavelDeviceFields, getWindowGeometry } from '../device-facts';
import { getHostUserAgent } from './host-user-agent';
import type { ResolvedIdentity } from './identity';

export interface EnvelopeOptions {
  deviceId: string;
  platform: string;
  appBuild?: string;
  clientBuildId?: string;
  locale?: string;
  /** The locale when none is given; an empty string leaves the property out. */
  preferredLanguage?: string;
  getNetworkType?(): string | undefined;
  getBranchId?(): string;
  getAdvertisingId?(): string;
  extraFields?: AnalyticsProperties;
}

interface EnvelopeMoment {
  session: PlatformSession;
  identity: ResolvedIdentity;
  pageSessionId: string;
  location: string;
}

/**
 * Builds the viewer, device and location fields of every event, without its times. Consecutive events mostly
 * have the same values, so they share one object.
 */
export function createEnvelope(options: EnvelopeOptions) {
  const { deviceId, platform, appBuild, clientBuildId, locale, preferredLanguage = locale } = options;
  const deviceFields = getKavelDeviceFields();
  let inputs: unknown[] = [];
  let envelope: AnalyticsProperties = {};

  return ({ session, identity, pageSessionId, location }: EnvelopeMoment): AnalyticsProperties => {
    const networkType = options.getNetworkType?.();
    const branchId = options.getBranchId?.() ?? '';
    const advertisingId = options.getAdvertisingId?.() ?? '';
    const userAgent = getHostUserAgent();
    const geometry = getWindowGeometry();
    const hasNimbo = getViewerHasNimbo();
    const next = [
      pageSessionId,
      location,
      identity.userId,
      identity.login,
      identity.loggedIn,
      session.appSessionId,
      session.appVersion,
      networkType,
      branchId,
      advertisingId,
      userAgent,
      geometry,
      hasNimbo,
    ];
    if (next.length === inputs.length && next.every((input, index) => input === inputs[index]))
      return envelope;
    inputs = next;
    envelope = {
      device_id: deviceId,
      app_session_id: session.appSessionId,
      sid: session.appSessionId,
      page_session_id: pageSessionId,
      location,
      user_id: identity.userId ?? null,
      login: identity.login ?? null,
      logged_in: identity.loggedIn,
      platform,
      client_app: CLIENT_APP,
      app_version: session.appVersion,
      ...(appBuild && { app_build: appBuild }),
      ...deviceFields,
      ...(locale && { received_language: locale, language: locale.toLowerCase() }),
      ...(preferredLanguage && { preferred_language: preferredLanguage }),
      ...(networkType && { mobile_connection_type: networkType }),
      ...(clientBuildId && { client_build_id: clientBuildId }),
      branch_id: branchId,
      adv_id: advertisingId,
      user_agent: userAgent,
      ...options.extraFields,
      ...geometry,
      nimbo: hasNimbo,
      is_nimbo: hasNimbo,
    };
    return envelope;
  };
}
