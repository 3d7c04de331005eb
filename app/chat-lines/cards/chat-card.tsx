/*
 * Draws the bordered card that link previews in chat share, either filled in or as placeholders.
 * ChatCard lays out the header, thumbnail and texts, and leaves it to RowContainer whether the row
 * can be pressed. The same onPress decides on both the press handling and the arrow at the end of
 * the row, so a card without it shows no arrow.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  ForwardIcon,
  Placeholder,
  useTheme,
} from '#app/components';

export interface ChatCardData {
  title: string;
  /**
   * A missing URL leaves a plain box of the thumbnail's size, so the texts keep their place.
   */
  thumbnailURL?: string | null;
  description?: string | null;
}

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    card: {
      borderRadius: radii.medium,
      borderWidth: 1,
      borderColor: colors.borderBase,
      backgroundColor: colors.backgroundBase,
      overflow: 'hidden',
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: spacing.s0050,
      paddingTop: spacing.s0050,
    },
    row: { flexDirection: 'row', alignItems: 'center', padding: spacing.s0050, gap: spacing.s0100 },
    thumbnail: {
      width: 80,
      height: 45,
      borderRadius: radii.small,
      backgroundColor: colors.backgroundAlt2,
    },
    body: { flex: 1, flexShrink: 1, gap: 2 },
    action: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
  }),
);

export interface RowContainerProps {
  onPress?: () => void;
  testID?: string;
  children?: ReactNode;
}

export function RowContainer({ onPress, testID, children }: RowContainerProps) {
  const { row } = stylesOf(useTheme());
  // The plain View takes the same style and test ID, so a row looks the same and is found the same
  // way with or without a handler.
  if (!onPress) {
    return (
      <View style={row} testID={testID}>
        {children}
      </View>
    );
  }
  return (
    <CoreInteractive style={row} onPress={onPress} testID={testID}>
      {children}
    </CoreInteractive>
  );
}

export interface ChatCardProps {
  loading?: boolean;
  testID?: string;
  onPress?: () => void;
  /** A heading above the row. */
  header?: ReactNode;
  data?: ChatCardData;
}

/** A preview card for a link in chat. */
export function ChatCard({ loading = false, testID, onPress, header, data }: ChatCardProps) {
  const styles = stylesOf(useTheme());
  // Missing data counts as loading, so a caller that has nothing yet gets placeholders and no
  // empty card. The first placeholder is 80 by 45, like the thumbnail, so the texts don't move
  // sideways when the data arrives. The header and onPress are left out here: a loading card can't
  // be pressed.
  if (loading || !data) {
    return (
      <View style={styles.card}>
        <RowContainer testID={testID}>
          <Placeholder width={80} height={45} borderRadius="small" />
          <View style={styles.body}>
            <Placeholder width="80%" height={14} />
            <Placeholder width="50%" height={12} />
          </View>
        </RowContainer>
      </View>
    );
  }
  const { title, thumbnailURL, description } = data;
  return (
    <View style={styles.card}>
      {header && <View style={styles.header}>{header}</View>}
      <RowContainer onPress={onPress} testID={testID}>
        {thumbnailURL ? (
          <CoreImage src={thumbnailURL} alt="" style={styles.thumbnail} />
        ) : (
          <View style={styles.thumbnail} />
        )}
        <View style={styles.body}>
          <CoreText bold numberOfLines={1}>
            {title}
          </CoreText>
          {description && (
            <CoreText type="caption" color="alt-2" numberOfLines={1}>
              {description}
            </CoreText>
          )}
        </View>
        <View style={styles.action}>{onPress && <ForwardIcon size={20} fillColor="textAlt2" />}</View>
      </RowContainer>
    </View>
  );
}
