import { StyleSheet, View } from 'react-native';
import { spacing } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { useSkipHighlightAnimations } from '../../highlights';
import {
  isLiveTrovikPhase,
  isTrovikPreBreakPhase,
  type TrovikPayload,
  trovikRenderedDamageState,
} from '../model';
import {
  TrovikHitEffects,
  TrovikPauseButton,
  TrovikPrizeArt,
  useTrovikBreakMedia,
  useTrovikHitFeedback,
  useTrovikMotionPaused,
  useTrovikSwingRotation,
} from '../prize';
import { TROVIK_BANNER_HEIGHT_PX } from './metrics';
import { TrovikStripBackdrop } from './strip-backdrop';
import { TrovikTopStrip } from './top-strip';

interface TrovikStageProps {
  payload: TrovikPayload;
  showsCaret: boolean;
  expanded: boolean;
  onToggleExpanded(): void;
}

/** What lies over the banner while the prize hangs, back to front: the prize, the strip, hit effects and the pause button. */
export function TrovikStage({ payload, ...caret }: TrovikStageProps) {
  const { trovikID, hitNonce, hitTier, postEndPhase, expiresAt, callout, calloutPhase } = payload;
  const skipsAnimations = useSkipHighlightAnimations();
  const canMove = !useReduceMotion() && !skipsAnimations;
  const reduceMotion = useTrovikMotionPaused() || !canMove;
  const live = isLiveTrovikPhase(postEndPhase);
  const damageState = trovikRenderedDamageState(payload.damageState, postEndPhase);

  const feedback = useTrovikHitFeedback({ hitNonce, hitTier, damageState, reduceMotion, live });
  const rotation = useTrovikSwingRotation({
    hit: feedback.activeHit,
    settles: postEndPhase !== undefined,
    reduceMotion,
  });
  const media = useTrovikBreakMedia(trovikID, damageState, {
    isBroken: postEndPhase === 'broken',
    breakIsNextBeat: isTrovikPreBreakPhase(postEndPhase),
  });
  const art = { still: media.stills[damageState], rotation, reduceMotion };

  return (
    <>
      <TrovikPrizeArt {...art} media={media} hoisting={postEndPhase === 'retracting'} />
      <TrovikTopStrip
        {...caret}
        expiresAt={expiresAt}
        callout={callout}
        calloutPhase={calloutPhase}
        postEndPhase={postEndPhase}
        backdrop={<TrovikStripBackdrop {...art} damageState={damageState} activeHit={feedback.activeHit} />}
      />
      {!reduceMotion && <TrovikHitEffects {...feedback} damageState={damageState} />}
      {live && canMove && (
        <View style={styles.controls}>
          <TrovikPauseButton />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  controls: {
    position: 'absolute',
    top: 0,
    start: spacing.s0100,
    height: TROVIK_BANNER_HEIGHT_PX - spacing.s0075,
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
});
