import { useEffect, useMemo } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { spacing } from '#app/components';
import { type CaptionStyle, resolveCaptionStyle } from '#app/theatre-session';

export const CAPTION_BOTTOM_INSET = spacing.s0150;

interface CaptionOverlayProps {
  cues: readonly string[] | null;
  visible: boolean;
  style: CaptionStyle;
  adIsPlaying: boolean;
  onCaptionsAvailable(): void;
  /** Removes the cue from the theatre's store, or the next overlay would show it again. */
  endCue(): void;
  /** The area of the video that holds the captions. By default, all of it less a margin. */
  placementStyle?: StyleProp<ViewStyle>;
}

/** Renders the current cue over the video, in the viewer's style. */
export function CaptionOverlay(props: CaptionOverlayProps) {
  const { cues, style, adIsPlaying, onCaptionsAvailable, endCue, placementStyle = styles.wholeVideo } = props;
  const resolved = useMemo(() => resolveCaptionStyle(style), [style]);
  const hasCue = cues !== null;
  useEffect(() => {
    if (hasCue && adIsPlaying) endCue();
  }, [hasCue, adIsPlaying, endCue]);
  useEffect(() => {
    if (hasCue) onCaptionsAvailable();
  }, [hasCue, onCaptionsAvailable]);

  if (!props.visible || !cues || adIsPlaying) return null;
  return (
    <View
      pointerEvents="none"
      style={[resolved.windowContainer, !resolved.atTop && styles.atBottom, placementStyle]}
      testID="caption-overlay"
    >
      <View style={[captionBoxes.window, resolved.windowContainer, resolved.window]} testID="caption-window">
        {cues.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a cue's lines have no identity but their order
          <View key={index} style={[captionBoxes.line, resolved.lineBox]} testID="caption-line">
            <Text allowFontScaling={false} style={resolved.text} testID="caption-text">
              {line}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/** Shared with the editor's preview, so that both look alike. */
export const captionBoxes = StyleSheet.create({
  window: { maxWidth: '100%', padding: spacing.s0050 },
  line: { maxWidth: '100%', paddingHorizontal: spacing.s0100, paddingVertical: spacing.s0050 },
});

const styles = StyleSheet.create({
  wholeVideo: {
    position: 'absolute',
    top: CAPTION_BOTTOM_INSET,
    bottom: CAPTION_BOTTOM_INSET,
    left: spacing.s0100,
    right: spacing.s0100,
  },
  atBottom: { justifyContent: 'flex-end' },
});
