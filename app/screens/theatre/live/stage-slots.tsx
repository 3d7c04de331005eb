import { noop } from '#app/platform';
import { AfterFirstPicture, useChannel, useTheatreStoreApi } from '#app/theatre-session';
import { WelcomeBanner } from '../ads/in-stream';
import { ChannelSkinsRibbon } from '../ads/ribbon';
import { LandscapeCalloutOverlay } from '../callouts';
import { ColumnChatHeaderSlot, ColumnChatOverlaySlot } from '../chat/column';
import { TheatreLeaderboardStrip } from '../community';
import type { CorvaleSlots, StageSlots } from '../contracts';
import { CorvaleEventsBar, CorvaleZelvaneHost } from '../corvale';
import { ExtensionsEntryButton, useExtensionsEntry } from '../extensions';
import { ContentGateLayer, setAgeVerificationOpen } from '../gates';
import { HoistedLowerTray } from '../layout';
import { TheatreMetadataSlot } from '../metadata';
import { useLiveTheatre } from '../state';
import { PromoBannerSlot } from '../subscriptions/promotions';
import { TheatreChat } from './theatre-chat';
import { TheatreOneChat } from './theatre-one-chat';

function ExtensionsButton() {
  const extensions = useExtensionsEntry();
  return extensions && <ExtensionsEntryButton onPress={extensions.onPress} />;
}

/** Explains why there is no video. The player's own gate blocks playback, even if this layer crashes. */
function GateLayer() {
  const store = useTheatreStoreApi();
  const { login, displayName } = useChannel();
  const { gateSource, isLoadFailure, isUnknownLogin, refetch } = useLiveTheatre('channel');
  const { activeGate, ageGate, storeAcknowledgement, goHome } = useLiveTheatre('gates');
  return (
    <ContentGateLayer
      activeGate={activeGate}
      ageGate={ageGate}
      channelName={displayName}
      labels={gateSource.labels}
      isLoadFailure={isLoadFailure}
      isUnknownChannel={isUnknownLogin}
      onRetry={() => void refetch().catch(noop)}
      onAcknowledge={storeAcknowledgement}
      onAcknowledgeUserLimited={() => store.getState().setGateAcknowledged(true)}
      onVerifyAge={() => setAgeVerificationOpen(login, true)}
      onGoHome={goHome}
    />
  );
}

/** What features mount around the player. The elements are constant, so a stage that renders again skips them. */
const SLOTS: StageSlots = {
  chatHeader: <ColumnChatHeaderSlot />,
  columnOverlay: <ColumnChatOverlaySlot />,
  abovePlayer: <PromoBannerSlot />,
  landscapeOverlay: <PromoBannerSlot variant="overlay" />,
  belowPlayer: <ChannelSkinsRibbon />,
  banner: <WelcomeBanner />,
  calloutOverlay: <LandscapeCalloutOverlay />,
  lowerTray: <HoistedLowerTray target="stage-strip" />,
  metadata: <TheatreMetadataSlot extensionsButton={<ExtensionsButton />} />,
  chat: <TheatreChat />,
  oneChatOverlay: <TheatreOneChat />,
};

const GATE_LAYER = <GateLayer />;

/** `SLOTS`, after the first picture. The gates don't wait: they explain why there is none. */
export const STAGE_SLOTS: StageSlots = {
  ...Object.fromEntries(
    Object.entries(SLOTS).map(([name, slot]) => [
      name,
      <AfterFirstPicture key={name}>{slot}</AfterFirstPicture>,
    ]),
  ),
  gateLayer: GATE_LAYER,
};

/** What features mount on the Corvale stage. Its callouts come with the chat panel. */
export const CORVALE_SLOTS: CorvaleSlots = {
  eventsStrip: <CorvaleEventsBar />,
  zelvaneCard: <CorvaleZelvaneHost />,
  leaderboardStrip: <TheatreLeaderboardStrip />,
  ribbon: <ChannelSkinsRibbon />,
  gateLayer: GATE_LAYER,
};
