import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { PageIntro, PageLoading } from '../../page-parts';
import { useEnforcementNotice } from '../enforcement';
import { AccessDenied, LoadFailed, NotFound, SignInRequired } from '../page-states';
import { ChatSections } from './chat-sections';
import { RequestsSection } from './requests-section';
import { SharedBansSection } from './shared-bans-section';
import { UnbanRequestsSection } from './unban-requests-section';
import { useModerationSettingsChannel } from './use-settings-channel';

const OWNER = { _: 'ModerationSettings' };

function ChannelSettings(channel: { channelID: string; channelLogin: string }) {
  const { channelID, channelLogin } = channel;
  useEnforcementNotice(channelID, channelLogin);
  return (
    <LayoutBox display="flex" flexDirection="column" gap={2}>
      <PageIntro title={formatMessage('Moderation settings', OWNER)}>
        {formatMessage('For the chat of {channelLogin}. Changes are saved at once.', { channelLogin }, OWNER)}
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
  const { channelID, channelLogin, currentUser, ...channel } = useModerationSettingsChannel();
  if (!currentUser) return <SignInRequired />;
  // Without a login the page is about to reload.
  if (!channelLogin || channel.loading || channel.isLookingUpID) return <PageLoading />;
  if (channel.isUnknownChannel) return <NotFound what="channel" />;
  if (channel.hasFailed || !channelID) return <LoadFailed />;
  if (!channel.isModeratorOrHigher) return <AccessDenied />;
  return <ChannelSettings key={channelID} channelID={channelID} channelLogin={channelLogin} />;
}
