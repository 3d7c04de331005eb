import { noop } from '#app/platform';
import { AfterFirstPicture, useChannel, useChannelRecord, useTheatreStoreApi } from '#app/theatre-session';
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
function GateLayer({ namesStream = false }: { namesStream?: boolean }) {
  const store = useTheatreStoreApi();
  const { login, displayName } = useChannel();
  const record = useChannelRecord();
  const { gateSource, isLoadFailure, isUnknownLogin, refetch } = useLiveTheatre('channel');
  const { activeGate, ageGate, storeAcknowledgement, goHome } = useLiveTheatre('gates');
  const stream = {
    login,
    displayName,
    avatarURL: record?.profileImageURL,
    title: record?.broadcastSettings?.title,
    previewImageURL: record?.stream?.previewImageURL,
  };
  return (
    <ContentGateLayer
      activeGate={activeGate}
      ageGate={ageGate}
      channelName={displayName}
      labels={gateSource.labels}
      stream={namesStream ? stream : undefined}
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
  videoOverlay: <PromoBannerSlot />,
  belowPlayer: <ChannelSkinsRibbon />,
  banner: <WelcomeBanner />,
  calloutOverlay: <LandscapeCalloutOverlay />,
  lowerTray: <HoistedLowerTray target="stage-strip" />,
  metadata: <TheatreMetadataSlot extensionsButton={<ExtensionsButton />} />,
  chat: <TheatreChat />,
  oneChatOverlay: <TheatreOneChat />,
};

/** `SLOTS`, after the first picture. The gates don't wait: they explain why there is none. */
export const STAGE_SLOTS: StageSlots = {
  ...Object.fromEntries(
    Object.entries(SLOTS).map(([name, slot]) => [
      name,
      <AfterFirstPicture key={name}>{slot}</AfterFirstPicture>,
    ]),
  ),
  gateLayer: <GateLayer />,
};

/** What features mount on the Corvale stage. Its callouts come with the chat panel. */
export const CORVALE_SLOTS: CorvaleSlots = {
  eventsStrip: <CorvaleEventsBar />,
  zelvaneCard: <CorvaleZelvaneHost />,
  leaderboardStrip: <TheatreLeaderboardStrip />,
  ribbon: <ChannelSkinsRibbon />,
  // A gate hides the channel's details on this stage.
  gateLayer: <GateLayer namesStream />,
};
