import { useLayoutEffect, useRef } from 'react';
import { useAppLaunchDestination } from '#app/navigation';
import { claimLandingPage, useAnalytics } from '#app/platform';
import { THEATRE_SCREEN_NAME, usePageLocation, withoutMissing } from '#app/telemetry';

interface TheatrePageview {
  channelLogin: string;
  channelId?: string;
  game?: string;
  isFollowing?: boolean;
  medium?: string;
  content?: string;
  theme?: string;
  /** Whether the channel's data is final. */
  settled: boolean;
  /** Whether the theatre fills the screen. */
  isInFront: boolean;
}

/**
 * Tracks one page view for each channel that the theatre shows, and locates events on it whenever the viewer is there. In the
 * mini player they are on the page below it, so a channel that a raid has opened there waits.
 */
export function useTheatrePageviewTracking(page: TheatrePageview): void {
  const { channelLogin, channelId, game, isFollowing, medium, content, theme, settled, isInFront } = page;
  const analytics = useAnalytics();
  const isAppLaunchDestination = useAppLaunchDestination();
  const tracked = useRef<string | null>(null);
  usePageLocation({ location: THEATRE_SCREEN_NAME, subject: channelLogin, isInFront });
  useLayoutEffect(() => {
    if (!isInFront || !settled || tracked.current === channelLogin) return;
    tracked.current = channelLogin;
    const facts = {
      channel: channelLogin || undefined,
      channel_id: channelId,
      game,
      is_following: isFollowing,
      medium,
      content,
      theme,
    };
    analytics.trackPageView('TheatrePage', THEATRE_SCREEN_NAME, {
      destination: 'theater',
      is_landing_page: claimLandingPage(isAppLaunchDestination),
      ...withoutMissing(facts),
    });
  });
}
