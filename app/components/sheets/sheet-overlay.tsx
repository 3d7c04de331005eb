import { createContext, type ReactNode, useContext, useEffect, useLayoutEffect, useRef } from 'react';
import { type HostInstance, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { focusLayer } from '../core';
import { Scrim, useAppear } from '../overlays/appear';
import { ScreenReaderClose } from '../overlays/screen-reader-close';
import { useTopLayer } from '../overlays/top-layer';
import { radii, spacing, useTheme } from '../theme';

/** A sheet that wants to know whether an overlay covers it gives a function here. */
export const SheetOverlayHostContext = createContext<((isCovered: boolean) => void) | undefined>(undefined);

/** The bottom inset that the overlay card must avoid, such as the home indicator. */
export const SheetOverlayPlacementContext = createContext<{ bottomInset: number } | undefined>(undefined);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, padding: 16, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '100%',
    borderWidth: 1,
    borderRadius: radii.extraLarge,
    padding: spacing.s0200,
  },
});

export interface SheetOverlayProps {
  visible: boolean;
  onDismiss: () => void;
  /** Overrides the card's size and surface. */
  cardStyle?: ViewStyle;
  children?: ReactNode;
  testID?: string;
}

/** A card over what a sheet shows, for a question that belongs to it. */
export function SheetOverlay({ visible, onDismiss, cardStyle, children, testID }: SheetOverlayProps) {
  const theme = useTheme();
  const appear = useAppear();
  const bottomInset = useContext(SheetOverlayPlacementContext)?.bottomInset ?? 0;
  const tellHost = useContext(SheetOverlayHostContext);
  useLayoutEffect(() => {
    if (!visible || !tellHost) return;
    tellHost(true);
    return () => tellHost(false);
  }, [visible, tellHost]);
  useTopLayer(visible, onDismiss);
  const card = useRef<HostInstance>(null);
  useEffect(() => {
    if (visible) focusLayer(card.current);
  }, [visible]);
  if (!visible) return null;
  return (
    <View style={[styles.layer, { paddingBottom: 16 + bottomInset }]} testID={testID}>
      <Scrim onPress={onDismiss} testID={testID && `${testID}-scrim`} />
      <Animated.View
        ref={card}
        tabIndex={-1}
        style={[
          styles.card,
          {
            backgroundColor: theme.colors.backgroundFloat,
            borderColor: theme.colors.borderBase,
            boxShadow: theme.shadows.elevation4,
          },
          cardStyle,
          appear,
        ]}
        testID={testID && `${testID}-card`}
      >
        {children}
        <ScreenReaderClose onPress={onDismiss} />
      </Animated.View>
    </View>
  );
}
