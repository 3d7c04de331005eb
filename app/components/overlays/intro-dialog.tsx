import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyedState } from '#app/platform';
import { INTRODUCES_MS, useSpeaking } from '../attention';
import { Button, Title } from '../core';
import { radii, spacing, useTheme } from '../theme';
import { Scrim, useAppear } from './appear';
import { DialogBody } from './dialog-body';
import { ModalWindow } from './modal-window';

const INSET = 16;
const MAX_WIDTH = 340;
/** The art grows with the card's width, so a low window gets a narrower card. */
const MAX_WIDTH_PER_HEIGHT = 0.72;

export const INTRO_DIALOG_RADIUS = radii.extraLarge;

interface IntroDialogProps {
  /** Spans the top of the card. Left out where the texts need its room. */
  art: ReactNode;
  /** How far the art reaches above a card of this width. */
  artOverhang?(width: number): number;
  title: string;
  children?: ReactNode;
  dismissLabel: string;
  /** Called for the button, a tap beside the card, the back button, and when nobody does any of that. */
  onDismiss(): void;
  testID: string;
}

/** A modal card that introduces a feature, shown while it is mounted. It opens by itself, so it also ends by itself. */
export function IntroDialog({
  art,
  artOverhang,
  title,
  children,
  dismissLabel,
  onDismiss,
  testID,
}: IntroDialogProps) {
  const { colors, shadows } = useTheme();
  const appear = useAppear();
  const focusProps = useSpeaking(title, onDismiss, INTRODUCES_MS);
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const [hasArt, setHasArt] = useKeyedState([window.width, window.height], true);
  const maxWidth = hasArt ? Math.min(MAX_WIDTH, window.height * MAX_WIDTH_PER_HEIGHT) : MAX_WIDTH;
  const width = Math.min(maxWidth, window.width - 2 * INSET);
  const overhang = (hasArt && artOverhang?.(width)) || 0;
  const padding = { paddingTop: INSET + top + overhang, paddingBottom: INSET + bottom };
  const surface = { width, backgroundColor: colors.backgroundFloat, boxShadow: shadows.elevation5 };
  return (
    <ModalWindow accessibilityLabel={title} onRequestClose={onDismiss} testID={testID}>
      <Scrim onPress={onDismiss} testID={`${testID}-scrim`} />
      <View
        {...focusProps}
        pointerEvents="box-none"
        style={[styles.holder, padding]}
        testID={`${testID}-card-holder`}
      >
        <Animated.View style={[styles.card, surface, appear]} testID={`${testID}-card`}>
          {hasArt && art}
          <View style={styles.body}>
            <DialogBody
              buttonLayout="column"
              buttons={
                <Button onPress={onDismiss} testID={`${testID}-dismiss`}>
                  {dismissLabel}
                </Button>
              }
              onOverflow={() => setHasArt(false)}
            >
              <Title size="title">{title}</Title>
              {children}
            </DialogBody>
          </View>
        </Animated.View>
      </View>
    </ModalWindow>
  );
}

const styles = StyleSheet.create({
  holder: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { flexShrink: 1, borderRadius: INTRO_DIALOG_RADIUS },
  body: { flexShrink: 1, padding: spacing.s0200 },
});
