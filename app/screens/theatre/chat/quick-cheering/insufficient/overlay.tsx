/*
 * Shows the insufficient-Zibs card while the shared state says that a cheer fell short. The open
 * flag and the shortfall are read from that state and not from props, and a dismissal is written
 * back to it with closeInsufficientZibs.
 */
import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { closeInsufficientZibs, useInsufficientZibsState } from '#app/commerce/quick-cheering';
import { radii, SheetOverlay, useTheme } from '#app/components';
import { InsufficientZibsModalBody, type InsufficientZibsProps } from './body';

/**
 * Taken off the window's height, so a landscape window 390 high limits the card to 358.
 */
const LANDSCAPE_MARGIN = 32;

/** Covers the quick cheering sheet while a cheer needs more Zibs than the viewer has. */
export function InsufficientZibsSheetOverlay(props: InsufficientZibsProps) {
  const { open, zibsShort } = useInsufficientZibsState();
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  // Returning null unmounts the body, which also ends the commerce session of its bundle hook. The
  // next opening starts a new one.
  if (!open) return null;
  return (
    <InsufficientOverlayCard
      onDismiss={closeInsufficientZibs}
      maxHeight={isLandscape ? height - LANDSCAPE_MARGIN : undefined}
    >
      <InsufficientZibsModalBody {...props} zibsShort={zibsShort} flexArt={isLandscape} />
    </InsufficientOverlayCard>
  );
}

interface InsufficientOverlayCardProps {
  onDismiss(): void;
  maxHeight: number | undefined;
  children: ReactNode;
}

function InsufficientOverlayCard({ onDismiss, maxHeight, children }: InsufficientOverlayCardProps) {
  const { colors } = useTheme();
  return (
    <SheetOverlay
      visible
      onDismiss={onDismiss}
      cardStyle={{
        maxWidth: 320,
        maxHeight,
        padding: 0,
        overflow: 'hidden',
        borderRadius: radii.large,
        backgroundColor: colors.backgroundBody,
      }}
      testID="quick-cheer-insufficient-overlay"
    >
      {children}
    </SheetOverlay>
  );
}
