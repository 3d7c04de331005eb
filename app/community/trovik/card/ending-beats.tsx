import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { CoreText, defineMessages, spacing } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { isIridescentTrovikPhase, TROVIK_ENDING_BEAT_FADE_MS, type TrovikPayload } from '../model';
import { boldName } from './callout';
import { useFadeStyle } from './fade';
import { INK } from './metrics';

const messages = defineMessages({
  finalSwing: { id: 'J0vAb4', defaultMessage: '<name>{displayName}</name> landed the final swing' },
  rewards: { id: 'xuWrWN', defaultMessage: 'Look what fell out!' },
  timesUp: { id: 'vraiPv', defaultMessage: "Time's up!" },
});

/** The texts that announce the outcome. Hidden from screen readers: the card's accessible name speaks for them. */
export function TrovikEndingBeats({
  postEndPhase,
  breakerDisplayName,
}: Pick<TrovikPayload, 'postEndPhase' | 'breakerDisplayName'>) {
  const { formatMessage } = useIntl();
  if (!isIridescentTrovikPhase(postEndPhase)) return null;
  return (
    <View style={StyleSheet.absoluteFill} aria-hidden testID={`highlight-trovik-beat-${postEndPhase}`}>
      {postEndPhase === 'times_up' ? (
        <TrovikEndingBeatLayer visible>
          <Heading>{formatMessage(messages.timesUp)}</Heading>
        </TrovikEndingBeatLayer>
      ) : (
        // Both layers stay mounted, so that one fades out while the other fades in.
        <>
          {breakerDisplayName ? (
            <TrovikEndingBeatLayer visible={postEndPhase === 'final_swing'}>
              <CoreText colorOverride={INK} textAlign="center" numberOfLines={2}>
                {formatMessage(messages.finalSwing, { displayName: breakerDisplayName, name: boldName })}
              </CoreText>
            </TrovikEndingBeatLayer>
          ) : null}
          <TrovikEndingBeatLayer visible={postEndPhase === 'rewards'}>
            <Heading>{formatMessage(messages.rewards)}</Heading>
          </TrovikEndingBeatLayer>
        </>
      )}
    </View>
  );
}

const Heading = ({ children }: { children: string }) => (
  <CoreText type="heading" bold colorOverride={INK} textAlign="center" numberOfLines={1} adjustsFontSizeToFit>
    {children}
  </CoreText>
);

function TrovikEndingBeatLayer({ visible, children }: { visible: boolean; children: ReactNode }) {
  const fade = useFadeStyle(visible, TROVIK_ENDING_BEAT_FADE_MS, useReduceMotion());
  return <Animated.View style={[styles.layer, fade]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.s0100,
  },
});
