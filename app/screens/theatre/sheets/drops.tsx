import { useNimboInfo } from '#app/commerce/nimbo';
import {
  openDropsCampaignsOrWeb,
  openDropsInventoryOrWeb,
  openNimboOrWeb,
  useDropsHighlightContext,
  useProgressionTracks,
} from '#app/community/drops';
import { DropsPanel } from '#app/community/drops/panel';
import { openCreatorBadgeHelp, openCreatorBadgeTerms } from '#app/community/leaderboards/supporters';
import { useCurrentUser } from '#app/graphql/viewer';
import { useNow } from '#app/platform';
import { useChannel, useTheatreStoreApi } from '#app/theatre-session';

/** How often the panel's countdowns update. They show whole minutes. */
const TICK_MS = 30_000;

interface TheatreDropsPanelProps {
  onClose(): void;
  /** Closes the sheet, then runs an action that presents something else. */
  closeThen(action: () => void): void;
}

/** The drops panel with the theatre's campaigns and actions. */
export function TheatreDropsPanel({ onClose, closeThen }: TheatreDropsPanelProps) {
  const drops = useDropsHighlightContext();
  const theatre = useTheatreStoreApi();
  const now = useNow(TICK_MS);
  const progression = useProgressionTracks(drops.campaigns, { now });
  function openSupport(open: () => void): void {
    closeThen(() => {
      open();
      // A signed-out viewer gets the login prompt instead.
      if (theatre.getState().supportMode) theatre.getState().setSupportReturnTo('drops');
    });
  }
  return (
    <DropsPanel
      campaigns={drops.campaigns}
      loading={drops.dropsLoading}
      currentCategory={drops.currentCategory}
      channelName={useChannel().displayName}
      now={now}
      isSubscribed={drops.isSubscribed}
      canSubscribe={drops.canSubscribe}
      canGift={drops.canGift}
      hasNimbo={useCurrentUser(true)?.hasNimbo ?? false}
      nimboFreeTrialDays={useNimboInfo().freeTrialDays}
      progressionTracks={progression.tracks}
      progressionLoading={progression.loading}
      onEquipLane={progression.equipLane}
      onClaim={drops.claimReward}
      onSubscribe={() => openSupport(drops.onOpenSubscribe)}
      onGift={() => openSupport(drops.onOpenGift)}
      onOpenNimbo={() => closeThen(openNimboOrWeb)}
      onOpenInventory={() => closeThen(openDropsInventoryOrWeb)}
      onViewAllCampaigns={() => closeThen(openDropsCampaignsOrWeb)}
      onOpenCreatorBadgeTerms={openCreatorBadgeTerms}
      onOpenCreatorBadgeHelp={openCreatorBadgeHelp}
      onClose={onClose}
    />
  );
}
