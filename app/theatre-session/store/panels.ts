import type { ActiveSda } from '#app/player';
import type { MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';
import type { Change } from './change';
import type { ClaimedEmoteSummary } from './emote-chests';

export type SupportMode = 'subscribe' | 'gift';

/** Where an open support panel comes from, and what it aims at. */
export interface SupportContext {
  source?: MobileCommerceSource;
  chatMode?: MobileCommerceChatMode;
  initialTier?: string;
  /** The purchase session, whose start event has already been sent. */
  commerceSessionId?: string;
  /** The channel to support, if it isn't the theatre's own. */
  targetChannel?: { channelID: string; channelLogin: string; isSubscribed: boolean };
}

export interface GiftTarget {
  id: string;
  login: string;
  displayName: string;
  chatMode?: MobileCommerceChatMode;
}

/** Who opened the Nimbo tray, for its analytics. */
interface NimboTrayRequest {
  commerceSessionId: string;
  upsellSessionId?: string;
  source: MobileCommerceSource;
  ctaLocation: string;
}

/** Who opened the Zibs store. */
export interface ZibsStoreRequest {
  source: MobileCommerceSource;
  chatMode?: MobileCommerceChatMode;
  /** The size of the bundle to recommend. */
  suggestedAmount?: number;
}

/** How the collection sheet was opened. */
export interface LegendaryEmotesContext {
  source: string;
  sourceLocation: string;
  chestOpenSessionID?: string;
}

/** The moment of a broadcast that a clip is cut from. */
interface ClipMoment {
  broadcasterLogin: string;
  broadcastID: string;
  offsetSeconds: number;
}

type DisclosureKind = 'paidPromotion' | 'ccl';

/** What is open over the theatre. */
export interface PanelFacts {
  settingsOpen: boolean;
  captionSettingsOpen: boolean;
  supportMode: SupportMode | null;
  supportContext: SupportContext | null;
  /** The sheet that the support panel was opened from. Closing the panel without a purchase returns there. */
  supportReturnTo: 'drops' | null;
  moreMenuOpen: boolean;
  shareOpen: boolean;
  clipMoment: ClipMoment | null;
  /** The disclosure whose sheet is open. */
  openDisclosure: DisclosureKind | null;
  dropsOpen: boolean;
  extensionsOpen: boolean;
  giftTarget: GiftTarget | null;
  nimboTray: NimboTrayRequest | null;
  zibsStore: ZibsStoreRequest | null;
  costreamersOpen: boolean;
  collaborationOpen: boolean;
  communityOpen: boolean;
  legendaryEmotesOpen: boolean;
  legendaryEmotesOpenContext: LegendaryEmotesContext | null;
  claimedEmoteSummary: ClaimedEmoteSummary | null;
  /** Whether the sheet about the in-stream ad is open. */
  dsaSheetOpen: boolean;
  /** The display ad whose transparency sheet is open. */
  displayAdSheet: ActiveSda | null;
  /** Whether any sheet is open, derived from the other flags. */
  anySheetOpen: boolean;
  /** Whether the viewer has accepted the limited-content warning. */
  gateAcknowledged: boolean;
}

const NO_PANELS = {
  settingsOpen: false,
  captionSettingsOpen: false,
  supportMode: null,
  moreMenuOpen: false,
  shareOpen: false,
  clipMoment: null,
  openDisclosure: null,
  dropsOpen: false,
  extensionsOpen: false,
  giftTarget: null,
  nimboTray: null,
  zibsStore: null,
  costreamersOpen: false,
  collaborationOpen: false,
  communityOpen: false,
  legendaryEmotesOpen: false,
  claimedEmoteSummary: null,
  dsaSheetOpen: false,
  displayAdSheet: null,
} satisfies Partial<PanelFacts>;

const PANELS = Object.keys(NO_PANELS) as (keyof typeof NO_PANELS)[];

export const INITIAL_PANELS: PanelFacts = {
  ...NO_PANELS,
  supportContext: null,
  supportReturnTo: null,
  legendaryEmotesOpenContext: null,
  anySheetOpen: false,
  gateAcknowledged: false,
};

export function panelActions(change: Change<PanelFacts>, get: () => PanelFacts) {
  const changePanels: Change<PanelFacts> = (fields) => {
    const next = { ...get(), ...fields };
    change({ ...fields, anySheetOpen: PANELS.some((panel) => Boolean(next[panel])) });
  };
  return {
    setSettingsOpen: (settingsOpen: boolean) => changePanels({ settingsOpen }),
    setCaptionSettingsOpen: (captionSettingsOpen: boolean) => changePanels({ captionSettingsOpen }),
    setMoreMenuOpen: (moreMenuOpen: boolean) => changePanels({ moreMenuOpen }),
    setShareOpen: (shareOpen: boolean) => changePanels({ shareOpen }),
    setClipMoment: (clipMoment: ClipMoment | null) => changePanels({ clipMoment }),
    setOpenDisclosure: (openDisclosure: DisclosureKind | null) => changePanels({ openDisclosure }),
    setDropsOpen: (dropsOpen: boolean) => changePanels({ dropsOpen }),
    setExtensionsOpen: (extensionsOpen: boolean) => changePanels({ extensionsOpen }),
    setCostreamersOpen: (costreamersOpen: boolean) => changePanels({ costreamersOpen }),
    setCollaborationOpen: (collaborationOpen: boolean) => changePanels({ collaborationOpen }),
    setCommunityOpen: (communityOpen: boolean) => changePanels({ communityOpen }),
    setLegendaryEmotesOpen: (legendaryEmotesOpen: boolean) => changePanels({ legendaryEmotesOpen }),
    openLegendaryEmotes: (legendaryEmotesOpenContext: LegendaryEmotesContext) =>
      changePanels({ legendaryEmotesOpen: true, legendaryEmotesOpenContext }),
    setClaimedEmoteSummary: (claimedEmoteSummary: ClaimedEmoteSummary | null) =>
      changePanels({ claimedEmoteSummary }),
    openSupport: (supportMode: SupportMode, supportContext: SupportContext | null = null) =>
      changePanels({ supportMode, supportContext, supportReturnTo: null }),
    setSupportMode: (supportMode: SupportMode | null) => changePanels({ supportMode }),
    setSupportReturnTo: (supportReturnTo: PanelFacts['supportReturnTo']) => change({ supportReturnTo }),
    setGiftTarget: (giftTarget: GiftTarget | null) => changePanels({ giftTarget }),
    setNimboTray: (nimboTray: NimboTrayRequest | null) => changePanels({ nimboTray }),
    setZibsStore: (zibsStore: ZibsStoreRequest | null) => changePanels({ zibsStore }),
    openDsaSheet: () => changePanels({ dsaSheetOpen: true }),
    closeDsaSheet: () => changePanels({ dsaSheetOpen: false }),
    setDisplayAdSheet: (displayAdSheet: ActiveSda | null) => changePanels({ displayAdSheet }),
    closeAllPanels: () => changePanels({ ...NO_PANELS, supportReturnTo: null }),
    /** Closes what is about the channel on screen. The clip editor holds the viewer's work, and names its own channel. */
    closeChannelPanels: () =>
      changePanels({ ...NO_PANELS, clipMoment: get().clipMoment, supportReturnTo: null }),
    setGateAcknowledged: (gateAcknowledged: boolean) => change({ gateAcknowledged }),
  };
}
