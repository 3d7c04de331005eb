import { WelcomeBanner } from '../ads/in-stream';
import { ChannelSkinsRibbon } from '../ads/ribbon';
import { ColumnChatHeaderSlot, ColumnChatOverlaySlot } from '../chat/column';
import { TheatreLeaderboardStrip } from '../community';
import type { CorvaleSlots, StageSlots } from '../contracts';
import { CorvaleEventsBar, CorvaleZelvaneHost } from '../corvale';
import { HoistedLowerTray } from '../layout';
import { LandscapeCalloutOverlay } from '../panels/callouts';
import { PromoBannerSlot } from '../support/promotions';

/** What features mount around the player. The elements are constant, so a stage that renders again skips them. */
export const STAGE_SLOTS: StageSlots = {
  chatHeader: <ColumnChatHeaderSlot />,
  columnOverlay: <ColumnChatOverlaySlot />,
  abovePlayer: <PromoBannerSlot />,
  landscapeOverlay: <PromoBannerSlot variant="overlay" />,
  belowPlayer: <ChannelSkinsRibbon />,
  banner: <WelcomeBanner />,
  calloutOverlay: <LandscapeCalloutOverlay />,
  lowerTray: <HoistedLowerTray target="stage-strip" />,
};

/** What features mount on the Corvale stage. Its callouts come with the chat panel. */
export const CORVALE_SLOTS: CorvaleSlots = {
  eventsStrip: <CorvaleEventsBar />,
  zelvaneCard: <CorvaleZelvaneHost />,
  leaderboardStrip: <TheatreLeaderboardStrip />,
  ribbon: <ChannelSkinsRibbon />,
};
