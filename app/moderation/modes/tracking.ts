import type { AnalyticsProperties } from '#app/platform';

interface Actor {
  channelID: string;
  isOwner: boolean;
}

export const buildChannelModerationProps = (
  { channelID, isOwner }: Actor,
  source: 'chat_command' | 'chat_settings',
  action: string,
  args?: string,
): AnalyticsProperties => ({
  action,
  channel_id: channelID,
  page_name: 'channel_page',
  source,
  user_type: isOwner ? 'broadcaster' : 'mod',
  ...(args !== undefined && { args }),
});

export const buildShieldActivateProps = (
  { channelID, isOwner }: Actor,
  location: 'chat_command' | 'channel_page_shortcut',
  isActive: boolean,
): AnalyticsProperties => ({
  action: isActive ? 'on' : 'off',
  channel_id: channelID,
  user_type: isOwner ? 'streamer' : 'mod',
  location,
});
