/*
 * Feeds the caption overlay from the theatre's store and wraps it in an error boundary. Cue, style
 * and visibility go down as props; two callbacks come back up, one that marks captions as
 * available once there is a cue and one that clears the cue.
 */
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { CoreText, defineMessages } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatreSelector } from '#app/theatre-session';
import { CAPTION_BOTTOM_INSET, CaptionOverlay } from './overlay';

const messages = defineMessages({ unavailable: { id: 'pj2LjF', defaultMessage: 'Captions unavailable' } });

interface TheatreCaptionOverlayHostProps {
  adIsPlaying: boolean;
  channelLogin: string;
  placementStyle?: StyleProp<ViewStyle>;
}

/** Connects the caption overlay to the theatre's store. A crash in the overlay leaves the video running. */
export function TheatreCaptionOverlayHost({ channelLogin, ...props }: TheatreCaptionOverlayHostProps) {
  const { formatMessage } = useIntl();
  // The selector builds a new object at each call. `useShallow` compares its fields, so the host
  // renders again only when one of them has changed.
  const { setCaptionsAvailable, setCaptionCue, ...captions } = useTheatreSelector(
    useShallow((state) => ({
      cues: state.captionCue,
      style: state.captionStyle,
      visible: state.captionsEnabled && state.captionsAvailable && state.playbackState !== 'error',
      setCaptionsAvailable: state.setCaptionsAvailable,
      setCaptionCue: state.setCaptionCue,
    })),
  );
  // The overlay's effects depend on this callback and the next. Without a stable identity, the
  // effects would run again at each render of the host.
  const onCaptionsAvailable = useCallback(() => setCaptionsAvailable(true), [setCaptionsAvailable]);
  const endCue = useCallback(() => setCaptionCue(null), [setCaptionCue]);
  // Viewers who have captions turned off, or a stream without any, get no notice of a crash.
  const fallback = captions.visible ? (
    <View pointerEvents="none" style={[styles.fallback, props.placementStyle ?? styles.bottom]}>
      <CoreText type="caption">{formatMessage(messages.unavailable)}</CoreText>
    </View>
  ) : null;
  return (
    <ErrorBoundary name="CaptionOverlay" level="error" resetKeys={[channelLogin]} fallback={fallback}>
      <CaptionOverlay {...props} {...captions} onCaptionsAvailable={onCaptionsAvailable} endCue={endCue} />
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({
  fallback: { alignItems: 'center', justifyContent: 'flex-end' },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: CAPTION_BOTTOM_INSET },
});
