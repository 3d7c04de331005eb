import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button, type ButtonProps, CoreText, Title, useMinimumHitArea } from '../core';
import { IconClose } from '../icons';
import { spacing } from '../theme';

export const DISMISS_HIT_AREA_SIZE = 44;

const styles = StyleSheet.create({
  inline: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.s0200,
    paddingVertical: spacing.s0100,
    paddingStart: spacing.s0200,
    paddingEnd: spacing.s0100,
  },
  description: { flexShrink: 1 },
  inlineDismiss: { width: 24, height: 24 },
  cornerDismiss: {
    position: 'absolute',
    top: spacing.s0025,
    end: spacing.s0025,
    width: DISMISS_HIT_AREA_SIZE,
    height: DISMISS_HIT_AREA_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scrim: {
    width: 28,
    height: 28,
    borderRadius: 14,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { gap: spacing.s0050, padding: spacing.s0200 },
  besideDismiss: { marginEnd: DISMISS_HIT_AREA_SIZE - spacing.s0200 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: spacing.s0100,
    marginTop: spacing.s0100,
  },
});

export interface DismissButton {
  onPress: () => void;
  accessibilityLabel: string;
}

interface FTUEPopoverDismissProps {
  dismissButton: DismissButton;
  layout: 'inline' | 'corner';
  onGraphic: boolean;
  testID?: string;
}

export function FTUEPopoverDismiss({ dismissButton, layout, onGraphic, testID }: FTUEPopoverDismissProps) {
  const hitArea = useMinimumHitArea();
  const id = testID && `${testID}-dismiss`;
  return (
    <Pressable
      {...dismissButton}
      {...(layout === 'inline' && hitArea)}
      accessibilityRole="button"
      style={layout === 'inline' ? styles.inlineDismiss : styles.cornerDismiss}
      testID={id}
    >
      {onGraphic ? (
        <View style={styles.scrim} testID={id && `${id}-scrim`}>
          <IconClose size={16} fillColor="white" />
        </View>
      ) : (
        <IconClose size={24} fillColor="textBase" />
      )}
    </Pressable>
  );
}

interface FTUEPopoverInlineContentProps {
  description?: ReactNode;
  dismissButton: DismissButton;
  testID?: string;
}

export function FTUEPopoverInlineContent({
  description,
  dismissButton,
  testID,
}: FTUEPopoverInlineContentProps) {
  return (
    <View style={styles.inline} testID={testID && `${testID}-content`}>
      <View style={styles.description}>
        <CoreText>{description}</CoreText>
      </View>
      <FTUEPopoverDismiss dismissButton={dismissButton} layout="inline" onGraphic={false} testID={testID} />
    </View>
  );
}

export interface PopoverButtons {
  buttonSize?: ButtonProps['size'];
  primaryButtonProps?: ButtonProps;
  secondaryButtonProps?: ButtonProps;
}

interface FTUEPopoverStackedContentProps extends FTUEPopoverInlineContentProps, PopoverButtons {
  title?: string;
  counter?: ReactNode;
  graphic?: ReactNode;
}

export function FTUEPopoverStackedContent({
  title,
  counter,
  graphic,
  description,
  dismissButton,
  buttonSize = 'small',
  primaryButtonProps,
  secondaryButtonProps,
  testID,
}: FTUEPopoverStackedContentProps) {
  const hasGraphic = graphic !== undefined;
  return (
    <View>
      {graphic}
      <View style={styles.texts}>
        <View style={!hasGraphic && styles.besideDismiss}>
          {counter !== undefined && (
            <CoreText type="caption" color="alt-2">
              {counter}
            </CoreText>
          )}
          {title !== undefined && <Title size="title">{title}</Title>}
        </View>
        {description !== undefined && <CoreText color="alt">{description}</CoreText>}
        {(primaryButtonProps || secondaryButtonProps) && (
          <View style={styles.buttons}>
            {secondaryButtonProps && (
              <Button variant="secondary" size={buttonSize} {...secondaryButtonProps} />
            )}
            {primaryButtonProps && <Button size={buttonSize} {...primaryButtonProps} />}
          </View>
        )}
      </View>
      <FTUEPopoverDismiss
        dismissButton={dismissButton}
        layout="corner"
        onGraphic={hasGraphic}
        testID={testID}
      />
    </View>
  );
}
