/*
 * Puts the moderation settings page together. The gate finds the channel and hands it to the inner
 * component, which passes it on to the sections. Each section gets only the channel, so they hold
 * no state in common here.
 */
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { PageIntro } from '../../page-parts';
import { useEnforcementNotice } from '../enforcement';
import { type ModeratedChannel, ModeratedChannelGate } from '../page-states';
import { ChatSections } from './chat-sections';
import { RequestsSection } from './requests-section';
import { SharedBansSection } from './shared-bans-section';
import { UnbanRequestsSection } from './unban-requests-section';

const OWNER = { _: 'ModerationSettings' };

/**
 * Kept apart from the page so that its hooks run only once there is a channel.
 */
function ChannelSettings(channel: ModeratedChannel) {
  const { channelID, channelLogin, channelName } = channel;
  useEnforcementNotice(channelID, channelLogin);
  // The message's `{channelLogin}` placeholder is filled with the channel's name, not its login.
  return (
    <LayoutBox display="flex" flexDirection="column" gap={2}>
      <PageIntro title={formatMessage('Moderation settings', OWNER)}>
        {formatMessage(
          'For the chat of {channelLogin}. Changes are saved at once.',
          { channelLogin: channelName },
          OWNER,
        )}
      </PageIntro>
      <ChatSections channelID={channelID} />
      <SharedBansSection {...channel} />
      <RequestsSection {...channel} />
      <UnbanRequestsSection channelID={channelID} />
    </LayoutBox>
  );
}

/** The moderation settings of the channel that the address names, for its owner and moderators. */
export function ModerationSettings() {
  return <ModeratedChannelGate>{(channel) => <ChannelSettings {...channel} />}</ModeratedChannelGate>;
}
