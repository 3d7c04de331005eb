/*
 * Shows a GIF from a chat message, moving or as a still frame, in a box with the image's own
 * proportions. The address comes from useGifSource, which swaps in the still when the viewer's
 * setting or the row rules out animation. The box has a fixed height and starts as a square; once
 * the image loads, its measured size sets the aspect ratio and thereby the width.
 */
import { useRef, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet, useWindowDimensions } from 'react-native';
import { type AnchorRef, CoreImage } from '#app/components';
import { useChatDisplaySettings, useChatRowAnimates } from '../surroundings/row-settings';

/** The service keeps the first frame of "cat.gif" as "cat_s.gif". */
export function stillGifURL(url: string): string {
  // The query and fragment are split off first, so that their dots and slashes don't count:
  // "a/cat.gif?v=1.2" gives the path "a/cat.gif" and the tail "?v=1.2", and so
  // "a/cat_s.gif?v=1.2".
  const [, path = '', tail = ''] = /^([^?#]*)(.*)$/s.exec(url) ?? [];
  const dot = path.lastIndexOf('.');
  // A dot before the last slash belongs to a host or folder, not to an extension. Such an address
  // comes back unchanged, as does one with neither, where both positions are -1.
  return dot > path.lastIndexOf('/') ? `${path.slice(0, dot)}_s.gif${tail}` : url;
}

export function useGifSource(url: string, animate = true): string {
  const { gifAnimationsEnabled } = useChatDisplaySettings();
  return gifAnimationsEnabled && animate ? url : stillGifURL(url);
}

const styles = StyleSheet.create({
  box: { alignSelf: 'flex-start', marginStart: 8, marginBottom: 8 },
  image: { flex: 1, borderRadius: 8 },
});

/** A loaded image's size: phones report it, browsers pass the element. */
function naturalSize({ source, target }: { source?: { width: number; height: number }; target?: unknown }) {
  const { naturalWidth, naturalHeight } = (target ?? {}) as Partial<HTMLImageElement>;
  return source ?? { width: naturalWidth, height: naturalHeight };
}

export interface ChatGifAttachmentProps {
  url: string;
  /** What the GIF shows, in words. */
  text: string;
  /** Defaults to the window's orientation. */
  useLandscapeLayout?: boolean;
  onPress?: () => void;
  onLongPress?: (anchorRef: AnchorRef) => void;
}

export function ChatGifAttachment({
  url,
  text,
  useLandscapeLayout,
  onPress,
  onLongPress,
}: ChatGifAttachmentProps) {
  const { width, height } = useWindowDimensions();
  const [aspectRatio, setAspectRatio] = useState(1);
  const ref = useRef<HostInstance>(null);
  const src = useGifSource(url, useChatRowAnimates());
  const isLandscape = useLandscapeLayout ?? width > height;
  // Without a handler the box is disabled and can't take focus, so that it isn't offered as a
  // button that does nothing.
  const hasAction = Boolean(onPress || onLongPress);
  const button = hasAction && ({ accessibilityRole: 'imagebutton', accessibilityLabel: text } as const);
  return (
    <Pressable
      {...button}
      accessible={hasAction}
      focusable={hasAction}
      disabled={!hasAction}
      onPress={onPress}
      ref={ref}
      onLongPress={onLongPress && (() => onLongPress(ref))}
      style={[styles.box, { height: isLandscape ? 72 : 128, aspectRatio }]}
      testID="chat-gif-attachment"
    >
      <CoreImage
        src={src}
        alt={text}
        resizeMode="contain"
        style={styles.image}
        onLoad={({ nativeEvent }) => {
          const { width = 0, height = 0 } = naturalSize(nativeEvent);
          // A zero or unknown size would give a ratio of 0, Infinity or NaN, so the earlier ratio
          // stays. A GIF of 320 by 160 gives 2, which makes the box 256 wide at a height of 128.
          if (width > 0 && height > 0) setAspectRatio(width / height);
        }}
        testID="chat-gif-attachment-image"
      />
    </Pressable>
  );
}
