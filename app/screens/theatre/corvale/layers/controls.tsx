import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useComposerHeight } from '../../layout';
import { CORVALE_COMPOSER_HEIGHT, useCorvaleChatInputSurfaceActive } from '../chat-band';
import { CorvaleControlsOverlay } from '../controls';

interface CorvaleControlsProps {
  /** The video's height in split view, where the controls cover only the video. */
  splitVideoHeight: number | null;
  hasComposer: boolean;
}

/** Places the controls overlay: over the video in split view, else over the whole stage, above the composer. */
export function CorvaleControls({ splitVideoHeight, hasComposer }: CorvaleControlsProps) {
  const insets = useSafeAreaInsets();
  const bounded = splitVideoHeight !== null;
  const isInputActive = useCorvaleChatInputSurfaceActive();
  const composerHeight = Math.max(CORVALE_COMPOSER_HEIGHT, useComposerHeight());
  // The keyboard or a tray moves the composer up, into the controls' place.
  if (isInputActive && !bounded) return null;
  return (
    <View
      style={[StyleSheet.absoluteFill, bounded && { top: insets.top, height: splitVideoHeight }]}
      pointerEvents="box-none"
    >
      <CorvaleControlsOverlay
        bounded={bounded}
        bottomInset={insets.bottom + (hasComposer ? composerHeight : 0)}
      />
    </View>
  );
}
