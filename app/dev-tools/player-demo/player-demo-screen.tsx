/*
 * Shows a lone video player on the demo playlist with a mute toggle and a way back, and in
 * development can swap the whole screen for the check of the host's player. The check's branch
 * returns without the VideoPlayer, so the two players aren't mounted together. Nothing here sets
 * isChecking back to false: the way out of the check is the back button, which leaves the screen.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, CoreInteractive, CoreText, lazyComponent, SafeAreaView, spacing } from '#app/components';
import { useAppNavigation } from '#app/navigation';
import { endpoints } from '#app/platform';
import { type PlayerContent, VideoPlayer } from '#app/player';
import { usePausedTheatre } from '#app/theatre-session';

/** Not in a release: it needs the stand-in service. */
const PlayerCheck = __DEV__
  ? lazyComponent(async () => (await import('../player-check')).PlayerCheck)
  : undefined;

/** Plays a test stream with nothing of the theatre around it, to tell a player fault from a theatre fault. */
export function PlayerDemoScreen() {
  const navigation = useAppNavigation();
  // Kept in state so that the player gets the same content object on each render, and toggling
  // mute changes only its behaviors.
  const [content] = useState<PlayerContent>(() => ({ type: 'url', url: endpoints().demoPlaylist }));
  const [muted, setMuted] = useState(true);
  const [isChecking, setChecking] = useState(false);
  // Must stay above the early return below, because hooks have to run in the same order on every
  // render.
  usePausedTheatre();
  const back = (
    <CoreInteractive onPress={() => navigation.goBack()} style={styles.back} testID="back-to-feed">
      <CoreText bold color="overlay">
        Back to feed
      </CoreText>
    </CoreInteractive>
  );
  // PlayerCheck is undefined outside development, where the button that sets isChecking isn't
  // rendered either.
  if (PlayerCheck && isChecking) {
    return (
      <SafeAreaView style={styles.screen}>
        <PlayerCheck />
        {back}
      </SafeAreaView>
    );
  }
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.frame}>
        <VideoPlayer
          content={content}
          behaviors={{ muted, autoplay: true }}
          style={StyleSheet.absoluteFill}
          testID="prennic-player"
        />
      </View>
      <View style={styles.controls}>
        <CoreText type="title" bold color="overlay" accessibilityRole="header">
          Prennic Player Demo
        </CoreText>
        <Button onPress={() => setMuted(!muted)} testID="toggle-mute">
          {muted ? 'Unmute' : 'Mute'}
        </Button>
        {PlayerCheck && (
          <Button onPress={() => setChecking(true)} testID="player-check">
            Check the host’s player
          </Button>
        )}
        {back}
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
  // Shrinks in landscape, so that the controls stay on screen.
  frame: { width: '100%', aspectRatio: 16 / 9, flexShrink: 1, backgroundColor: '#111' },
  controls: { alignItems: 'center', gap: spacing.s0150, padding: spacing.s0200 },
  back: { alignSelf: 'center', padding: spacing.s0150 },
});
