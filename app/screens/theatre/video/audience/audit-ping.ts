import { useEffect } from 'react';
import {
  clock,
  endpoints,
  noop,
  type PlatformFlags,
  requestOutside,
  useGeoCountry,
  useLatestRef,
} from '#app/platform';
import { limitAdTrackingParam } from '#app/player';
import { type AuditProduct, resolveProduct } from './product';

export const AuditPingType = { Start: 1, End: 3 } as const;

/** The app's public id at the measurement service. */
const APPLICATION_ID = 'P7C0A9E12-5D31-4B60-9E8F-A1C47D2B6E05';

interface AuditPing {
  sessionId: string;
  streamId: string;
  pingType: (typeof AuditPingType)[keyof typeof AuditPingType];
  product: AuditProduct;
  createTmSec: number;
}

/** Sends one ping. The response isn't read, and a failure isn't retried. */
export function sendAuditPing(ping: AuditPing): void {
  const query = Object.entries({
    prd: 'audit',
    apid: APPLICATION_ID,
    sessionid: ping.sessionId,
    streamid: ping.streamId,
    pingtype: ping.pingType,
    product: ping.product,
    uoo: limitAdTrackingParam(),
    createtm: ping.createTmSec,
  }).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  requestOutside(`${endpoints().audit}?${query.join('&')}`, {}, async () => {}).catch(noop);
}

export interface AuditPingInput {
  enabled: boolean;
  isPlaying: boolean;
  streamId: string | null | undefined;
  /** These four are read when playback starts; changing them sends nothing. */
  channelId: string | undefined;
  channelLogin: string;
  getSessionId(): string | undefined;
  flags: Pick<PlatformFlags, 'getJSON'> | undefined;
}

const nowSec = () => Math.floor(clock().now() / 1000);

/** Reports the start and the end of playback to the audience measurement, for viewers in the United States. */
export function useAudienceAuditPing(input: AuditPingInput): void {
  const { enabled, isPlaying, streamId } = input;
  const isMeasured = useGeoCountry() === 'US' && enabled && isPlaying;
  const latest = useLatestRef(input);
  useEffect(() => {
    if (!isMeasured || !streamId) return;
    const { flags, channelId, channelLogin, getSessionId } = latest.current;
    const product = resolveProduct(flags, channelId, channelLogin, nowSec());
    const playing = { streamId, sessionId: getSessionId() || streamId, product };
    sendAuditPing({ ...playing, pingType: AuditPingType.Start, createTmSec: nowSec() });
    return () => sendAuditPing({ ...playing, pingType: AuditPingType.End, createTmSec: nowSec() });
  }, [isMeasured, streamId, latest]);
}
