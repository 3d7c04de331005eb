import type { ChatConnectionStatus, ChatLifecycleEvent } from '../connection';
import type { ChatReliabilityReporter } from './types';

type Deliver = (reporter: ChatReliabilityReporter) => void;

const MAX_HELD = 100;

/** Holds events back until there is a reporter that knows the channel's id. */
export class ChatReliabilityFunnel {
  private reporter: ChatReliabilityReporter | null = null;
  private isFlowing = false;
  private held: { deliver: Deliver; isSampled: boolean }[] = [];

  getReporter(): ChatReliabilityReporter | null {
    return this.reporter;
  }

  setReporter(reporter: ChatReliabilityReporter | null): void {
    if (reporter === this.reporter) return;
    this.reporter = reporter;
    this.isFlowing = false;
  }

  /** Delivers the event only if the reporter is sampled. */
  report(deliver: Deliver): void {
    this.take(deliver, true);
  }

  reportUnsampled(deliver: Deliver): void {
    this.take(deliver, false);
  }

  /** Delivers the held events, and later ones immediately. */
  flush(reporter: ChatReliabilityReporter): void {
    if (reporter !== this.reporter) return;
    this.isFlowing = true;
    for (const { deliver, isSampled } of this.held.splice(0)) {
      if (!isSampled || reporter.sampling) deliver(reporter);
    }
  }

  /** Final flush when the chat ends: events that still have no reporter are dropped. */
  flushTerminal(): void {
    if (this.reporter) this.flush(this.reporter);
    this.held = [];
  }

  private take(deliver: Deliver, isSampled: boolean): void {
    this.held.push({ deliver, isSampled });
    if (this.held.length > MAX_HELD) this.held.shift();
    if (this.isFlowing && this.reporter) this.flush(this.reporter);
  }
}

export interface ChannelFacts {
  channel: string;
  /** Read when the event is delivered: it may have been resolved by then. */
  getChannelId(): string | undefined;
}

/** Maps a lifecycle event to its analytics event; null for kinds that only the store needs. */
function analyticsEvent(
  event: ChatLifecycleEvent,
): [name: string, properties: Record<string, unknown>] | null {
  const { timing, reason, isReconnect: is_reconnect } = event;
  switch (event.kind) {
    case 'joining':
      return ['chat_joining', { is_reconnect }];
    case 'join_success': {
      const { timingFromDisconnect: timing_from_disconnect, timingFromLoad: timing_from_load } = event;
      return ['chat_join_success', { is_reconnect, timing, timing_from_disconnect, timing_from_load }];
    }
    case 'join_failure':
      return ['chat_join_failure', { is_reconnect, timing, reason }];
    case 'parting':
      return ['chat_parting', {}];
    case 'part_success':
      return ['chat_part_success', { timing }];
    case 'part_failure':
      return ['chat_part_failure', { reason, timing }];
    default:
      return null;
  }
}

export function reportLifecycle(
  funnel: ChatReliabilityFunnel,
  { channel, getChannelId }: ChannelFacts,
  event: ChatLifecycleEvent,
): void {
  const { timing } = event;
  if (event.kind === 'message_timing') {
    funnel.reportUnsampled((reporter) => {
      const properties = { timing, timing_precise: timing, screen_name: reporter.screenName };
      reporter.track('chat_message_timing', properties);
    });
    return;
  }
  const [name, properties] = analyticsEvent(event) ?? [];
  if (!name) return;
  funnel.report((reporter) => reporter.track(name, { channel, channel_id: getChannelId(), ...properties }));
}

export function reportConnectionStatus(
  reporter: ChatReliabilityReporter,
  { channel, getChannelId }: ChannelFacts,
  status: ChatConnectionStatus,
): void {
  const channelId = getChannelId();
  reporter.track('chat_connection_status', {
    interval_seconds: reporter.heartbeatIntervalSec,
    chat_app_connection_status: status.app,
    chat_client_connection_status: status.client,
    joined_channels_count: status.joined ? 1 : 0,
    secondary_joined_channels: '',
    channel,
    ...(channelId && { channel_id: channelId }),
    chat_client_average_chat_rate: status.averageChatRate,
    chat_client_peak_chat_rate: status.peakChatRate,
  });
}
