/*
 * Keeps one paused flag in a store outside React and offers a hook to read it and a button to flip
 * it. Because the store is shared, a press on one button updates every component that uses the
 * hook.
 */
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { create } from 'zustand';
import {
  commonColors,
  defineMessages,
  IconButton,
  IconMiniPlayerPause,
  IconMiniPlayerPlay,
  ThemeRegion,
} from '#app/components';

const messages = defineMessages({
  pause: { id: '+13Xe+', defaultMessage: 'Pause Trovik animation' },
  resume: { id: 'fRj4AU', defaultMessage: 'Resume Trovik animation' },
});

/** Whether the viewer has paused the animation. This holds for every Trovik until the app ends. */
const usePauseStore = create(() => ({ paused: false }));

export const useTrovikMotionPaused = (): boolean => usePauseStore((state) => state.paused);

/**
 * Works from the state at the time of the call, not from a rendered value, so two quick presses
 * cancel out.
 */
const toggleTrovikMotionPause = (): void => usePauseStore.setState(({ paused }) => ({ paused: !paused }));

const BUTTON_COLORS = {
  backgroundButtonIconPrimary: commonColors.opacBlack8,
  backgroundButtonIconPrimaryPressed: commonColors.opacBlack10,
};

export function TrovikPauseButton() {
  const { formatMessage } = useIntl();
  const paused = useTrovikMotionPaused();
  // Icon and label name what a press will do, not the present state: a paused animation shows the
  // play icon.
  const Icon = paused ? IconMiniPlayerPlay : IconMiniPlayerPause;
  return (
    <ThemeRegion theme="overlay" tokenOverrides={BUTTON_COLORS} style={styles.region}>
      <IconButton
        variant="primary"
        size="small"
        hitSlop={4}
        icon={<Icon size={20} fillColor="white" />}
        accessibilityLabel={formatMessage(paused ? messages.resume : messages.pause)}
        onPress={toggleTrovikMotionPause}
        testID="highlight-trovik-pause"
      />
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({ region: { backgroundColor: 'transparent' } });
