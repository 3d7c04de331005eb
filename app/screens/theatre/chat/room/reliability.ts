import { useEffect } from 'react';
import type { ChatStore } from '#app/chat';
import { useIsSuperseded, useTrack } from '#app/platform';
import { useScreenName } from '#app/telemetry';

const HEARTBEAT_SECONDS = 60;
const SAMPLED_SHARE = 0.1;

// Sampled once per run: sampling per channel would leave incomplete event sequences.
const isSampled = Math.random() < SAMPLED_SHARE;

/** Tells analytics how well the chat connects. */
export function useReportReliability(chatStore: ChatStore, channelID: string | undefined): void {
  const track = useTrack();
  const screenName = useScreenName();
  // A theatre and a profile above it share the store. The events name the screen that is on top.
  const isSuperseded = useIsSuperseded(chatStore.getState().setReliabilityReporter);
  useEffect(() => {
    if (!channelID || isSuperseded) return;
    // Not removed on unmount: leaving the channel is an event too.
    chatStore.getState().setReliabilityReporter({
      track,
      resolveChannelId: async () => channelID,
      sampling: isSampled,
      heartbeatIntervalSec: HEARTBEAT_SECONDS,
      screenName,
    });
  }, [chatStore, channelID, track, screenName, isSuperseded]);
}
