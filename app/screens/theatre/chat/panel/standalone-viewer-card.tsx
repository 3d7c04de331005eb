import { ChatDisplaySettingsProvider, LinkConfirmationDialog } from '#app/chat-lines';
import { noop } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useChatSettings } from '../composer';
import { useChatDisplaySettingsValue, useTheatreChatStore } from '../room';
import { ChatViewerCard, type useViewerCard } from '../viewer-card';
import { useLineTaps } from './use-line-taps';

/** The viewer card for a list outside the chat panel. The panel's own card can't open while chat is hidden. */
export function StandaloneViewerCard(card: ReturnType<typeof useViewerCard>['card']) {
  const { id: channelId, login: channelLogin, viewer } = useChannel();
  const chatStore = useTheatreChatStore({
    channelLogin,
    channelID: channelId,
    currentUserLogin: viewer.login,
    isBuffered: true,
  });
  const { settings } = useChatSettings();
  const { taps, linkQuestion } = useLineTaps({
    channelId,
    viewerID: viewer.id,
    openVodeDerQueue: noop,
  });
  return (
    <ChatDisplaySettingsProvider value={useChatDisplaySettingsValue()}>
      <LinkConfirmationDialog {...linkQuestion} />
      <ChatViewerCard
        {...card}
        chatStore={chatStore}
        showsModerationActions={settings.showModerationActions}
        openURL={taps.openURL}
      />
    </ChatDisplaySettingsProvider>
  );
}
