import { useEffect } from 'react';
import type { ChatStore } from '#app/chat';
import { usePlatformOrNull } from '#app/platform';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';

const HEARTBEAT_SECONDS = 60;
const SAMPLED_SHARE = 0.1;

// Sampled once per run: sampling per channel would leave incomplete event sequences.
const isSampled = Math.random() < SAMPLED_SHARE;

/** Tells analytics how well the chat connects. */
export function useReportReliability(chatStore: ChatStore, channelID: string | undefined): void {
  const analytics = usePlatformOrNull()?.analytics;
  useEffect(() => {
    if (!analytics || !channelID) return;
    // Not removed on unmount: leaving the channel is an event too.
    chatStore.getState().setReliabilityReporter({
      track: analytics.track,
      resolveChannelId: async () => channelID,
      sampling: isSampled,
      heartbeatIntervalSec: HEARTBEAT_SECONDS,
      screenName: THEATRE_SCREEN_NAME,
    });
  }, [chatStore, channelID, analytics]);
}
