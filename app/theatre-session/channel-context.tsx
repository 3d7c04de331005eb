import { createContext, type ReactNode, useContext } from 'react';
import type { ViewerId } from '#app/platform';
import { ChannelStateProvider } from './channel-state';

/** The viewer and their relationship to the channel. */
export interface ChannelViewer {
  isLoggedIn: boolean;
  id: ViewerId;
  login: string | undefined;
  /** Whether the viewer follows the channel, counting a follow or unfollow that is still in flight. */
  isFollowing: boolean;
}

/** The channel that a screen shows. Every mounted feature reads it, so it holds nothing that changes often. */
export interface Channel {
  /** The channel's id; undefined until it has loaded, and for a login that doesn't exist. */
  id: string | undefined;
  login: string;
  /** The channel's display name; its login until the channel has loaded. */
  displayName: string;
  isLive: boolean;
  viewer: ChannelViewer;
  /** Opens the login screen. */
  requireLogin(): void;
}

const ChannelContext = createContext<Channel | null>(null);

/** Provides a screen's channel, and keeps the `useChannelState` of everything below. */
export const ChannelProvider = ({ value, children }: { value: Channel; children?: ReactNode }) => (
  <ChannelContext value={value}>
    <ChannelStateProvider channel={value.login}>{children}</ChannelStateProvider>
  </ChannelContext>
);

export function useChannel(): Channel {
  const channel = useContext(ChannelContext);
  if (!channel) throw new Error('useChannel must be used within a ChannelProvider');
  return channel;
}
