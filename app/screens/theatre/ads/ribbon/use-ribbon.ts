import { useCallback, useEffect, useRef, useState } from 'react';
import { openAdLink } from '#app/ads/requests';
import { type ChannelSkin, useChannelSkin } from '#app/ads/sponsorships';
import { useIsSeen, useLatestRef, useTrack } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { sponsorshipCampaign, usePushedFact } from '#app/pubsub';
import { useChannel, useCompactPlayer } from '#app/theatre-session';
import { useIsStreamBlocked, useLiveTheatre } from '../../state';
import { type CampaignActions, createCampaignUpdates } from './campaign-updates';
import { shouldSuppressChannelSkinsRibbon } from './placement';

const ASSET_TYPE = 'RIBBON';

const actionProps = (
  { tracking, ...skin }: ChannelSkin,
  channelId: string | undefined,
  action: 'render' | 'click',
) => ({
  activation_progression_id: tracking.activationProgression,
  activation_id: tracking.activationId,
  campaign_id: tracking.campaign,
  campaign_instance_id: tracking.campaignInstanceId,
  beacon_id: (action === 'render' ? skin.displayRef : skin.clickRef) ?? '',
  brand_name: tracking.brandName,
  channel_id: channelId ?? '',
  background_type: skin.backgroundType,
  action,
  cta_location: '',
  is_sub: false,
  asset_type: ASSET_TYPE,
  video_overlay_location: '',
  subscription_sold_out_level: '',
});

/** The channel's skin as its campaign's updates leave it; null once its progression is withdrawn. */
function useLiveSkin(channelId: string | undefined): ChannelSkin | null {
  const { skin, query } = useChannelSkin(channelId);
  const { refreshToken } = useLiveTheatre('playback');
  const [disabled, setDisabled] = useState<readonly string[]>([]);
  const actions = useLatestRef<CampaignActions>({
    refetch: () => reread(),
    refreshToken,
    disable: (progression) => setDisabled((all) => (all.includes(progression) ? all : [...all, progression])),
  });
  const [updates] = useState(() => createCampaignUpdates(() => actions.current));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a pending refresh must not reach the next channel
  useEffect(() => updates.stop, [updates, channelId]);
  const reread = usePushedFact(sponsorshipCampaign(channelId), {
    fold: (update) => updates.apply(update, skin?.tracking),
    query,
    newStreamOf: null,
  });
  return disabled.includes(skin?.tracking.activationProgression ?? '') ? null : skin;
}

/**
 * The skin that the ribbon shows now, or null, also while it makes way for something else. Counts its impression once per
 * channel and progression, when it is seen.
 */
export function useChannelSkinsRibbon(makesWay = false) {
  const track = useTrack();
  const channelId = useChannel().id;
  const liveSkin = useLiveSkin(channelId);
  const isSuppressed = shouldSuppressChannelSkinsRibbon({
    presentationHasRibbon: !useCompactPlayer() && !makesWay,
    adIsPlaying: useIsAdPlaying(),
    channelSkinsHasSlot: liveSkin?.assetTypes.includes(ASSET_TYPE) === true,
    activeGate: useIsStreamBlocked(),
  });
  const skin = isSuppressed ? null : liveSkin;

  const isSeen = useIsSeen();
  const counted = useRef({ channelId, keys: new Set<string>() });
  useEffect(() => {
    if (!skin || !isSeen) return;
    if (counted.current.channelId !== channelId) counted.current = { channelId, keys: new Set() };
    const key = `${skin.tracking.campaignInstanceId}:${skin.tracking.activationProgression}:${ASSET_TYPE}`;
    if (counted.current.keys.has(key)) return;
    counted.current.keys.add(key);
    track('channel_skins_actions', actionProps(skin, channelId, 'render'));
  }, [skin, isSeen, channelId, track]);

  const onPress = useCallback(() => {
    if (!skin?.clickURL) return;
    track('channel_skins_actions', actionProps(skin, channelId, 'click'));
    openAdLink(skin.clickURL);
  }, [skin, channelId, track]);
  return { skin, onPress };
}
