import { Fragment, type ReactNode } from 'react';
import { PageLoading } from '../../page-parts';
import { AccessDenied, LoadFailed, NotFound, SignInRequired } from './dead-ends';
import { useModerationSettingsChannel } from './use-settings-channel';

export interface ModeratedChannel {
  channelID: string;
  channelLogin: string;
  channelName: string;
}

/** Renders its children for the owner and moderators of the URL's channel. Others get a message instead. */
export function ModeratedChannelGate({ children }: { children(channel: ModeratedChannel): ReactNode }) {
  const { channelID, channelLogin, currentUser, ...channel } = useModerationSettingsChannel();
  if (!currentUser || channel.isSignedOut) return <SignInRequired />;
  // Without a login the page is about to reload.
  if (!channelLogin || channel.loading || channel.isLookingUpID) return <PageLoading />;
  if (channel.isUnknownChannel) return <NotFound what="channel" />;
  if (channel.hasFailed || !channelID) return <LoadFailed />;
  if (!channel.isModeratorOrHigher) return <AccessDenied />;
  const channelName = channel.channelName || channelLogin;
  return <Fragment key={channelID}>{children({ channelID, channelLogin, channelName })}</Fragment>;
}
