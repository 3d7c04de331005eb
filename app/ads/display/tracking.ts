import {
  type PlayerTrackingStore,
  type SdaAdBreak,
  type SdaBid,
  type SdaFormat,
  THEATRE_PLAYER_TYPE,
} from '#app/player';
import { withoutMissing } from '#app/telemetry';
import type { SdaRequestContext } from '../requests';

const SDA_PLACEMENT = 'channel_player';
const SDA_ROLL_TYPE = 'midroll';
const SDA_LIVE = true;
const SDA_CONTENT_MODE = 'live';
const SDA_PLAYER_SIZE_MODE = 'unknown';
const SDA_EMITTING_SERVICE = 'Kestrane';
const SDA_UNRESOLVED_FORMAT_NAME = 'LOWER_THIRD';

const THEATRE_PLAYERS = [THEATRE_PLAYER_TYPE, 'android_pip', 'background_audio'];

const FORMAT_NAMES: Record<SdaFormat, { name: string; subName: string | null }> = {
  lowerThird: { name: 'LOWER_THIRD', subName: 'LOWER_THIRD' },
  leftThird: { name: 'LEFT_THIRD', subName: 'LEFT_THIRD' },
  squeezeback: { name: 'SQUEEZEBACK', subName: null },
  skyscraper: { name: 'SQUEEZEBACK', subName: 'SKYSCRAPER' },
  verticalVideo: { name: 'OUTSTREAM_VERTICAL_VIDEO', subName: null },
  shoppableTiles: { name: 'LOWER_THIRD', subName: 'LOWER_THIRD' },
};

export type DeviceOrientation = SdaRequestContext['deviceOrientation'];

export interface SdaPlayerContext {
  player?: string;
  channelName?: string;
  channelId?: string;
  categoryName?: string;
  categoryId?: string;
  playSessionId?: string;
  broadcastId?: string;
  isPartner?: boolean;
}

const numeric = (text: string | undefined): number | undefined =>
  text?.trim() && Number.isFinite(Number(text)) ? Number(text) : undefined;

export const sdaFormatName = (format: SdaFormat): string => FORMAT_NAMES[format].name;

export const sdaSubFormatName = (format: SdaFormat, width: number, height: number): string | null =>
  format === 'squeezeback' && height === 1050 && (width === 300 || width === 276)
    ? 'MIRROR-C'
    : FORMAT_NAMES[format].subName;

export const sdaRequestedFormatName = (orientation: DeviceOrientation): string =>
  orientation === 'LANDSCAPE' ? 'LEFT_THIRD' : SDA_UNRESOLVED_FORMAT_NAME;

/** What the player adds to a display ad's events. Empty unless the store belongs to a theatre's player. */
export function readSdaPlayerContext(store: PlayerTrackingStore | null): SdaPlayerContext {
  const state = store?.get();
  if (!state?.player || !THEATRE_PLAYERS.includes(state.player)) return {};
  return withoutMissing({
    player: state.player,
    channelName: state.channelLogin,
    channelId: state.channelID,
    categoryName: state.game,
    categoryId: state.gameID,
    playSessionId: state.playSessionID,
    broadcastId: state.broadcastID,
    isPartner: state.isPartner,
  });
}

export const buildSdaTrackingContext = (context: SdaPlayerContext) =>
  withoutMissing({
    roll_type: SDA_ROLL_TYPE,
    player: context.player ?? THEATRE_PLAYER_TYPE,
    live: SDA_LIVE,
    content_mode: SDA_CONTENT_MODE,
    player_size_mode: SDA_PLAYER_SIZE_MODE,
    channel: context.channelName || undefined,
    channel_id: context.channelId || undefined,
    game: context.categoryName || undefined,
    game_id: context.categoryId || undefined,
    play_session_id: context.playSessionId || undefined,
    broadcast_id: context.broadcastId || undefined,
    partner: context.isPartner,
  });

export const buildSdaTrackingContextNumericGameId = (context: SdaPlayerContext) =>
  withoutMissing({ ...buildSdaTrackingContext(context), game_id: numeric(context.categoryId) });

const sessionProps = (adSessionId = '') => ({
  ad_session_id: adSessionId,
  vexora_correlator: adSessionId,
  stitched: false,
});

const adWrapperProps = (bid: SdaBid, format: SdaFormat) => ({
  format_name: sdaFormatName(format),
  sub_format_name: sdaSubFormatName(format, bid.width, bid.height),
  ad_placement: SDA_PLACEMENT,
  ...sessionProps(bid.adSessionId),
});

const adSize = ({ width, height }: SdaBid): string => `${width}x${height}`;

export const buildSdaCreativeIds = ({ adId, creativeCfId }: SdaBid) => ({
  ad_id: adId ?? '',
  creative_id: creativeCfId ?? '',
  tas_line_item_id: adId ?? null,
  tas_creative_id: creativeCfId ?? null,
});

export const buildSdaBreakProps = (adBreak: SdaAdBreak = {}) =>
  withoutMissing({
    time_break: adBreak.durationSeconds,
    break_length: adBreak.durationSeconds,
    commercial_id: adBreak.commercialId,
    sda_sequence_number: adBreak.sequenceNumber,
    sda_sequence_length: adBreak.sequenceLength,
  });

const podEnvelope = (adSessionId: string, context: SdaPlayerContext, adBreak: SdaAdBreak = {}) => ({
  ...buildSdaTrackingContext(context),
  ...buildSdaBreakProps(adBreak),
  break_length: adBreak.durationSeconds ?? 0,
  commercial_id: adBreak.commercialId ?? '',
  game: context.categoryName ?? '',
  play_session_id: context.playSessionId ?? '',
  ...sessionProps(adSessionId),
});

/** The properties of "ad_impression" and of "ad_client_impression". */
export function buildSdaImpressionProps(
  bid: SdaBid,
  format: SdaFormat,
  impressionId: string,
  context: SdaPlayerContext,
  adBreak?: SdaAdBreak,
) {
  const impression = {
    ...buildSdaTrackingContext(context),
    ...adWrapperProps(bid, format),
    ...buildSdaCreativeIds(bid),
    ...buildSdaBreakProps(adBreak),
    ...withoutMissing({ duration: adBreak?.adDurationSeconds }),
    ad_size: adSize(bid),
    impression_id: impressionId,
  };
  const clientImpression = {
    ...impression,
    advertiser_id: bid.advertiserName ? JSON.stringify([bid.advertiserName]) : null,
    pbyp_visible: false,
    emitting_service: SDA_EMITTING_SERVICE,
    available_impressions: bid.creativeHtml ? 1 : 0,
  };
  return { impression, clientImpression };
}

export const buildSdaClickProps = (
  bid: SdaBid,
  format: SdaFormat,
  impressionId: string | undefined,
  context: SdaPlayerContext,
) => ({
  ...buildSdaTrackingContextNumericGameId(context),
  ...adWrapperProps(bid, format),
  ad_id: bid.adId ?? '',
  creative_id: bid.creativeCfId ?? '',
  ...withoutMissing({ impression_id: impressionId }),
  is_url_present: Boolean(bid.clickThroughUrl),
});

export const buildSdaPodStartProps = (
  adSessionId: string,
  bid: SdaBid,
  format: SdaFormat,
  context: SdaPlayerContext,
  adBreak?: SdaAdBreak,
) => ({
  ...adWrapperProps(bid, format),
  ...podEnvelope(adSessionId, context, adBreak),
  ...buildSdaCreativeIds(bid),
  ad_size: adSize(bid),
  ad_position: adBreak?.sequenceNumber ?? 1,
});

export const buildSdaRequestProps = (
  adSessionId: string,
  adBreak: SdaAdBreak,
  orientation: DeviceOrientation,
) => ({
  ...buildSdaBreakProps(adBreak),
  ...sessionProps(adSessionId),
  format_name: sdaRequestedFormatName(orientation),
  ad_placement: SDA_PLACEMENT,
});

/** The properties that report an opportunity. The events disagree on which ids are numbers. */
export function buildSdaTriggerProps(
  adSessionId: string,
  context: SdaPlayerContext,
  adBreak: SdaAdBreak | undefined,
  orientation: DeviceOrientation,
) {
  const { broadcast_id, game_id, ...common } = podEnvelope(adSessionId, context, adBreak);
  return {
    received: {
      ...common,
      channel: context.channelName ?? '',
      channel_id: context.channelId ?? '',
      game_id: game_id ?? '',
      broadcast_id: numeric(broadcast_id) ?? 0,
      partner: context.isPartner ?? false,
      is_pbyp: false,
    },
    accepted: withoutMissing({ ...common, broadcast_id: numeric(broadcast_id), game_id }),
    declined: (reasons: readonly string[]) =>
      withoutMissing({
        ...common,
        game_id: numeric(game_id),
        format_name: sdaRequestedFormatName(orientation),
        ad_placement: SDA_PLACEMENT,
        reason: JSON.stringify(Object.fromEntries(reasons.map((reason) => [reason, true]))),
      }),
  };
}
