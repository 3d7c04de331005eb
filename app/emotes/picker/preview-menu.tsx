/*
 * Shows what can be done with one emote in a small menu floating near its tile. The menu is laid
 * out invisibly first, because its place depends on its own size, the layer's size and the anchor;
 * it appears once all of that has given a place. It opens on a list of actions and can switch to a
 * row of the emote's variants. Either way the choice leaves through onSelect, and closing the menu
 * is up to the parent.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { emoteDisplayToken } from '#app/chat';
import {
  createThemeStyles,
  DropDownMenuHeading,
  DropDownMenuItem,
  DropDownMenuSeparator,
  defineMessages,
  IconArrowUp,
  IconEdit,
  IconLock,
  type Rect,
  spacing,
  useFloating,
  useTheme,
  useTopLayer,
} from '#app/components';
import type { EmoteImageOptions } from '../images';
import { buildModifiedEmotes, type SectionEmote } from '../model';
import { ModifiedVariantsRow } from './emote-choices';
import { emoteTypeLabel } from './emote-type-label';

const messages = defineMessages({
  dismiss: { id: 'EmoteMenu.dismiss', defaultMessage: 'Dismiss emote menu' },
  insert: { id: 'EmoteMenu.insert', defaultMessage: 'Insert {token}' },
  unlock: { id: 'EmoteMenu.unlock', defaultMessage: 'Unlock {token}' },
  modify: { id: 'EmoteMenu.modify', defaultMessage: 'Modify emote' },
});

/**
 * The unplaced style uses opacity, not display: 'none', so that the menu still takes part in
 * layout and onLayout can report its real size.
 */
const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    menu: {
      position: 'absolute',
      minWidth: 180,
      maxWidth: 288,
      padding: spacing.s0050,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderBase,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundFloat,
    },
    unplaced: { opacity: 0 },
  }),
);

interface EmotePreviewMenuProps {
  emote: SectionEmote;
  /** The pressed tile's place; null until it has been measured. */
  anchor: Rect | null;
  /** The height at the tray's top that the chrome may cover. The menu stays below it. */
  insetTop: number;
  /**
   * Used only for the row of variants; the list of actions shows no emote image.
   */
  render: EmoteImageOptions;
  /** Called with the emote or one of its variants. */
  onSelect(emote: SectionEmote): void;
  /**
   * Called by a press on the layer behind the menu, and also handed to useTopLayer.
   */
  onDismiss(): void;
}

/** The menu of a long-pressed tile, over a layer that dismisses it. */
export function EmotePreviewMenu({
  emote,
  anchor,
  insetTop,
  render,
  onSelect,
  onDismiss,
}: EmotePreviewMenuProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  // Switches from the actions to the variants. Nothing in the menu switches back, so it starts
  // from the actions again only when it is mounted anew.
  const [isModifying, setModifying] = useState(false);
  useTopLayer(true, onDismiss, 'opened');
  // The layer starts at insetTop, and place is applied inside it. Both layout callbacks must stay
  // attached to their views, the layer's and the menu's, or there is no size to place the menu by.
  const { layerRef, onLayerLayout, onLayout, place } = useFloating({
    anchor,
    placement: 'top',
    gap: spacing.s0050,
    mayCoverAnchor: true,
  });
  // Null for a type without a label, which drops the heading together with its separator.
  const heading = emoteTypeLabel(intl, emote.type);
  // A locked emote gets no variants, which also hides the modify item. Its first item still calls
  // onSelect, under the label for unlocking, so the receiver has to check emote.locked before it
  // inserts anything.
  const variants = emote.locked ? [] : buildModifiedEmotes(emote);
  const modifyLabel = intl.formatMessage(messages.modify);
  const token = emoteDisplayToken(emote.token);
  return (
    <View style={StyleSheet.absoluteFill} accessibilityViewIsModal>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={intl.formatMessage(messages.dismiss)}
        onPress={onDismiss}
        style={StyleSheet.absoluteFill}
        testID="emote-preview-overlay"
      />
      <View
        ref={layerRef}
        onLayout={onLayerLayout}
        style={[StyleSheet.absoluteFill, { top: insetTop }]}
        pointerEvents="box-none"
      >
        <View
          onLayout={onLayout}
          style={[styles.menu, place ? { left: place.left, top: place.top } : styles.unplaced]}
          testID="emote-preview-menu"
        >
          {isModifying ? (
            <ModifiedVariantsRow
              variants={[emote, ...variants]}
              render={render}
              label={modifyLabel}
              onSelect={onSelect}
            />
          ) : (
            <>
              {heading && (
                <>
                  <DropDownMenuHeading>{heading}</DropDownMenuHeading>
                  <DropDownMenuSeparator />
                </>
              )}
              <DropDownMenuItem
                addRole={false}
                figure={{ icon: emote.locked ? IconLock : IconArrowUp }}
                onPress={() => onSelect(emote)}
                testID="emote-preview-insert"
              >
                {intl.formatMessage(emote.locked ? messages.unlock : messages.insert, { token })}
              </DropDownMenuItem>
              {variants.length > 0 && (
                <DropDownMenuItem
                  addRole={false}
                  figure={{ icon: IconEdit }}
                  onPress={() => setModifying(true)}
                  testID="emote-preview-modify"
                >
                  {modifyLabel}
                </DropDownMenuItem>
              )}
            </>
          )}
        </View>
      </View>
    </View>
  );
}
