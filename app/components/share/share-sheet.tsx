import type { ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet } from 'react-native';
import { BottomSheet, type BottomSheetProps } from '../sheets';
import { spacing } from '../theme';
import { ShareSheetThumbnail } from './thumbnail';

export interface ShareSheetProps
  extends Pick<
    BottomSheetProps,
    | 'onClose'
    | 'onClosed'
    | 'onDismiss'
    | 'overlay'
    | 'renderAsAboveBreakpoint'
    | 'breakpointCondition'
    | 'sideWidth'
  > {
  show: boolean;
  title: string;
  thumbnailURL?: string | null;
  isPortraitThumbnail?: boolean;
  /** Defaults to the title. */
  thumbnailAccessibilityLabel?: string;
  /** `ShareSheetActionButton`s, in display order. */
  actions: ReactNode;
  thumbnailTestID?: string;
  actionsTestID?: string;
  closeTestID?: string;
}

/** The layout for sharing any content: a thumbnail over a row of actions. */
export function ShareSheet({
  show,
  thumbnailURL,
  isPortraitThumbnail = false,
  thumbnailAccessibilityLabel,
  actions,
  thumbnailTestID,
  actionsTestID,
  closeTestID,
  ...sheet
}: ShareSheetProps) {
  const isSidePanel = sheet.renderAsAboveBreakpoint === 'side' && sheet.breakpointCondition?.() === true;
  return (
    <BottomSheet
      {...sheet}
      visible={show}
      titleAlignment="center"
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={sheet.onClose} testID={closeTestID} />}
    >
      {thumbnailURL ? (
        <ShareSheetThumbnail
          thumbnailURL={thumbnailURL}
          isPortraitThumbnail={isPortraitThumbnail}
          fitContainerWidth={isSidePanel}
          accessibilityLabel={thumbnailAccessibilityLabel ?? sheet.title}
          testID={thumbnailTestID}
        />
      ) : null}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        // In a browser a menu may hold only menu items, and these are buttons.
        accessibilityRole={Platform.OS === 'web' ? 'toolbar' : 'menu'}
        style={styles.scroll}
        contentContainerStyle={styles.actions}
        testID={actionsTestID}
      >
        {actions}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  // Reaches past the sheet's margins, so that many actions scroll from edge to edge.
  scroll: { flexGrow: 0, alignSelf: 'stretch', marginHorizontal: -spacing.s0200 },
  actions: {
    flexGrow: 1,
    justifyContent: 'center',
    alignItems: 'flex-start',
    gap: spacing.s0100,
    padding: spacing.s0200,
  },
});
