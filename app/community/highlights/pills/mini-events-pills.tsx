/*
 * Takes the first highlight in the store that has a pill and isn't in `dismissedIds`, and slides
 * that pill in. A tap or the end of the timer calls `onDismissPill`; the parent must then add the
 * id to `dismissedIds`, which lets the next render pick the following highlight. The timer and the
 * impression report are keyed by id strings, so a payload update of the same highlight neither
 * extends the pill's time nor reports it again.
 */
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { CoreInteractive, useAnimationEngine } from '#app/components';
import { clock, useLatestRef, useTrack } from '#app/platform';
import { type HighlightPillAction, trackOneChatHighlightPillAction } from '#app/telemetry';
import type { PredictionPayload } from '../../predictions';
import { CommunityHighlightEventType, useMaybeHighlightSelector, useMaybeHighlightStack } from '../store';
import { getCurrentMiniEventsPill, getSubGiftPillTelemetry } from './current-pill';
import { PillFace } from './pill-face';
import { Slide } from './slide';

export const PILL_AUTO_DISMISS_MS = 6000;
/**
 * The array of reported ids stays at or below this length; the oldest id leaves first.
 */
const REMEMBERED_IMPRESSIONS = 100;
const HIT_SLOP = 8;

export interface MiniEventsPillsProps {
  /** The highlights whose pill has been shown. */
  dismissedIds: ReadonlySet<string>;
  skipZelvane?: boolean;
  channelId: string | undefined;
  chatMode: string;
  onDismissPill(highlightId: string): void;
  onEnterColumnChat(): void;
  /** Called with the payload of a tapped prediction. Without it, a prediction opens as any other card does. */
  onOpenPrediction?(payload: PredictionPayload): void;
}

/** Announces highlights over the video, one pill at a time. A tap opens the highlight's card in the chat column. */
export function MiniEventsPills(props: MiniEventsPillsProps) {
  const { channelId, chatMode, onDismissPill, onOpenPrediction } = props;
  const intl = useIntl();
  const mode = useAnimationEngine();
  const track = useTrack();
  const stack = useMaybeHighlightStack();
  const highlights = useMaybeHighlightSelector((state) => state.highlights) ?? [];
  const pill = getCurrentMiniEventsPill(highlights, intl, props.dismissedIds, props.skipZelvane);
  // The pill carries just the id, so the event needed for telemetry and for the tap is looked up
  // again.
  const highlight = highlights.find(({ id }) => id === pill?.highlightId);
  const telemetry = highlight && getSubGiftPillTelemetry(highlight);

  function report(action: HighlightPillAction['action']): void {
    // Telemetry is null for kinds other than gifts, so their pills are shown and tapped without a
    // report.
    if (telemetry && channelId)
      trackOneChatHighlightPillAction(track, { action, chatMode, channelId, ...telemetry });
  }
  // Effects call through this ref to reach the newest callbacks. As dependencies, callbacks that
  // are new on every render would restart the timer every time.
  const latest = useLatestRef({ report, onDismissPill });

  const highlightId = pill?.highlightId;
  useEffect(() => {
    if (!highlightId) return;
    const timer = clock().setTimeout(() => latest.current.onDismissPill(highlightId), PILL_AUTO_DISMISS_MS);
    return () => clock().clearTimeout(timer);
  }, [highlightId, latest]);

  // Changed in place and never set, because remembering an id must not cause a render.
  const [reported] = useState<string[]>([]);
  const eventRefId = channelId && telemetry?.eventRefId;
  useEffect(() => {
    if (!eventRefId || reported.includes(eventRefId)) return;
    // `push` returns the new length, so the 101st id makes `shift` drop the first.
    if (reported.push(eventRefId) > REMEMBERED_IMPRESSIONS) reported.shift();
    latest.current.report('impression');
  }, [eventRefId, reported, latest]);

  function open(): void {
    if (!highlight) return;
    report('click');
    const { type, payload } = highlight.event;
    if (
      onOpenPrediction &&
      type === CommunityHighlightEventType.CommunityPrediction &&
      hasChannelLogin(payload)
    ) {
      onOpenPrediction(payload);
    } else {
      // Also the way for a prediction whose payload has no `channelLogin`.
      stack?.moveToHighlight(highlight.id, true);
      props.onEnterColumnChat();
    }
    // A tapped pill counts as shown; without this it would stay until its timer ends.
    onDismissPill(highlight.id);
  }

  return (
    <Slide present={pill !== null} mode={mode} style={pill ? styles.passesTouches : styles.inert}>
      {pill && (
        <CoreInteractive onPress={open} hitSlop={HIT_SLOP} style={styles.button} testID="mini-events-pill">
          <PillFace Icon={pill.Icon} text={pill.name} />
        </CoreInteractive>
      )}
    </Slide>
  );
}

const hasChannelLogin = (payload: unknown): payload is PredictionPayload =>
  Boolean((payload as { channelLogin?: string } | undefined)?.channelLogin);

/**
 * While a pill shows, touches beside its button reach the video. Once it slides out, the whole
 * view is inert, so a leaving pill can't be tapped.
 */
const styles = StyleSheet.create({
  passesTouches: { pointerEvents: 'box-none' },
  inert: { pointerEvents: 'none' },
  button: { alignSelf: 'flex-start', maxWidth: '100%' },
});
