/*
 * Provides the two frames that the home shelves are built on: a headed row that scrolls sideways
 * and a single prompt card. Both hand itemName and registerShelf to ChannelProfileTrackedShelf and
 * give it their content as a function. Neither frame checks for empty content, so a shelf with
 * nothing to show has to return null instead of rendering one.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, radii, spacing, Title, useTheme } from '#app/components';
import { ChannelProfileTrackedShelf, type RegisterShelf } from '../visibility';

export interface ShelfProps {
  registerShelf: RegisterShelf;
}

interface TrackedProps extends ShelfProps {
  /** Names the shelf in analytics and in test ids. */
  itemName: string;
}

interface RowShelfProps extends TrackedProps {
  title: string;
  subtitle?: string;
  /**
   * The link's test id is built from itemName: drops_shelf gives
   * channel-profile-home-drops_shelf-link.
   */
  link?: { label: string; onPress(): void };
  /**
   * A function is called with the tracking wrapper's hasBeenSeen and can make its cards depend on
   * it. Plain nodes are drawn regardless.
   */
  children: ReactNode | ((hasBeenSeen: boolean) => ReactNode);
}

/** A heading above a row of cards that scrolls sideways. */
export function RowShelf({ title, subtitle, link, children, ...tracked }: RowShelfProps) {
  // The rest object carries whatever TrackedProps declares, so a prop added there reaches the
  // wrapper without a change here. In the row, nestedScrollEnabled lets Android scroll it inside
  // another scroll view. On iOS a tap on the status bar works only if a single scroll view accepts
  // it, hence scrollsToTop is off.
  return (
    <ChannelProfileTrackedShelf {...tracked}>
      {(hasBeenSeen) => (
        <>
          <View style={styles.header}>
            <View style={styles.titles}>
              <Title size="title">{title}</Title>
              {subtitle && <CoreText muted>{subtitle}</CoreText>}
            </View>
            {link && (
              <CoreInteractive
                onPress={link.onPress}
                hitSlop={spacing.s0150}
                testID={`channel-profile-home-${tracked.itemName}-link`}
              >
                <CoreText bold color="link">
                  {link.label}
                </CoreText>
              </CoreInteractive>
            )}
          </View>
          <ScrollView
            horizontal
            nestedScrollEnabled
            showsHorizontalScrollIndicator={false}
            scrollsToTop={false}
            contentContainerStyle={styles.row}
          >
            {typeof children === 'function' ? children(hasBeenSeen) : children}
          </ScrollView>
        </>
      )}
    </ChannelProfileTrackedShelf>
  );
}

interface PromptShelfProps extends TrackedProps {
  title: string;
  description: string;
  /**
   * Placed before the text. Without it, the text column takes the full width.
   */
  image?: ReactNode;
  /** The prompt's buttons. */
  children: ReactNode;
}

/** A card that asks the channel's owner to do something. */
export function PromptShelf({ title, description, image, children, ...tracked }: PromptShelfProps) {
  // Read on each render, since the static styles below cannot follow a change of theme.
  const backgroundColor = useTheme().colors.backgroundAlt;
  return (
    <ChannelProfileTrackedShelf {...tracked}>
      {() => (
        <View style={[styles.prompt, { backgroundColor }]}>
          {image}
          <View style={styles.titles}>
            <CoreText bold accessibilityRole="header">
              {title}
            </CoreText>
            <CoreText muted>{description}</CoreText>
            <View style={styles.buttons}>{children}</View>
          </View>
        </View>
      )}
    </ChannelProfileTrackedShelf>
  );
}

/**
 * In both frames, the flex of titles makes the text take the width that the link or image leaves,
 * so long text wraps instead of pushing them out.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
    paddingTop: spacing.s0300,
    paddingBottom: spacing.s0100,
    paddingHorizontal: spacing.s0200,
  },
  titles: { flex: 1, gap: spacing.s0025 },
  row: { alignItems: 'flex-start', gap: spacing.s0100, paddingHorizontal: spacing.s0200 },
  prompt: {
    flexDirection: 'row',
    gap: spacing.s0150,
    marginTop: spacing.s0200,
    marginHorizontal: spacing.s0200,
    padding: spacing.s0150,
    borderRadius: radii.medium,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100, marginTop: spacing.s0100 },
});
