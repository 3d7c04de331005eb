import { useMemo } from 'react';
import { useTrack } from '#app/platform';

export const IDENTITY_MENU_ACTION = {
  colorChange: 'color_change',
  badgeClick: 'badge_click',
  channelBadgeClick: 'channel_badge_click',
  channelRoleBadgeClick: 'channel_role_badge_click',
  customChannelBadgeToggle: 'custom_channel_badge_toggle',
} as const;

export type TrackIdentityInteraction = (
  action: (typeof IDENTITY_MENU_ACTION)[keyof typeof IDENTITY_MENU_ACTION],
  oldValue: string | null | undefined,
  newValue: string | null | undefined,
) => void;

export function useChatIdentityAnalytics(channelId: string | undefined): {
  trackInteraction: TrackIdentityInteraction;
} {
  const track = useTrack();
  return useMemo(
    () => ({
      trackInteraction: (action, oldValue, newValue) =>
        track('identity_settings_menu_client_interaction', {
          action,
          channel_id: channelId ?? '',
          old_value: oldValue ?? 'null',
          new_value: newValue ?? 'null',
        }),
    }),
    [track, channelId],
  );
}
