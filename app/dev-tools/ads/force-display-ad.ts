import { requestSdaAd } from '#app/ads/display';
import { buildSdaTessaryUrl, getAdDeviceFacts, type SdaRequestContext } from '#app/ads/requests';
import { clock, type PlatformServices, type PlatformSession } from '#app/platform';
import { type ActiveSda, NO_SDA, pushSdaState, sdaState, TESSARY_TEST_DEVICE_ID } from '#app/player';
import { getOpenTheatreTracking } from '#app/theatre-session';
import { TEST_CHANNEL } from '../test-accounts';

export type AdPosition = 'lowerThird' | 'leftThird';

const makeMafOpportunity = (position: AdPosition) => ({
  commercialId: `dev-maf-${position}`,
  adSessionId: `dev-maf-session-${position}`,
  decision: 'CgQSAggE',
  sequenceLength: 1,
  duration: 30,
});

function requestContext(position: AdPosition, session: PlatformSession): SdaRequestContext {
  const theatre = getOpenTheatreTracking()?.get();
  const channel =
    theatre?.channelID && theatre.channelLogin
      ? { id: theatre.channelID, login: theatre.channelLogin }
      : TEST_CHANNEL;
  const { decision, duration, sequenceLength } = makeMafOpportunity(position);
  return {
    ...getAdDeviceFacts(session),
    deviceId: TESSARY_TEST_DEVICE_ID,
    channelId: channel.id,
    channelName: channel.login,
    channelType: theatre?.isPartner ? 'partner' : 'affiliate',
    categoryName: theatre?.game,
    categoryId: theatre?.gameID,
    playSessionId: theatre?.playSessionID ?? '',
    tags: [],
    deviceOrientation: position === 'leftThird' ? 'LANDSCAPE' : 'PORTRAIT',
    lowerThirdSlotAvailable: true,
    mafsDecision: decision,
    duration,
    sequenceLength,
    sequenceNumber: 1,
  };
}

/**
 * Shows a forced ad for some seconds. The ad state is app-wide and no coordinator ends a forced ad, so this must remove
 * it.
 */
function showFor(seconds: number, ad: ActiveSda): void {
  pushSdaState(ad);
  clock().setTimeout(() => {
    if (sdaState.getState() === ad) pushSdaState(NO_SDA);
  }, seconds * 1000);
}

/** Requests a test ad for the open theatre and shows it there. Resolves with the outcome as a status line. */
export async function forceDisplayAd(
  position: AdPosition,
  { session, analytics }: Pick<PlatformServices, 'session' | 'analytics'>,
): Promise<string> {
  const { adSessionId, commercialId, duration, sequenceLength } = makeMafOpportunity(position);
  const context = requestContext(position, session);
  const adBreak = { durationSeconds: duration, commercialId, sequenceLength, sequenceNumber: 1 };
  const result = await requestSdaAd({
    url: buildSdaTessaryUrl(context, adSessionId).url,
    adSessionId,
    deviceOrientation: context.deviceOrientation,
    track: analytics.track,
    adBreak,
  });
  if (!result.success) return `Tessary: no fill — ${result.error || 'unknown'}`;
  const { bid, format } = result;
  const mode = format === 'lowerThird' ? 'pushdown' : 'inVideo';
  showFor(duration, { active: true, bid, format, mode, break: adBreak });
  return `Tessary fill: ${format} (${bid.width}×${bid.height})`;
}
