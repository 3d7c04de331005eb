import { memo } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { defineMessages, RowFade, spacing, UserGeneratedTag } from '#app/components';

const messages = defineMessages({
  tag: { id: 'ChannelMetadata.tag', defaultMessage: 'Tag, {tagName}' },
});

interface TagRowProps {
  tags: readonly { id: string; name: string | null }[] | null | undefined;
  /** The first tag's offset; tags still scroll out to the edge. */
  indent: number;
  onPressTag?: (name: string) => void;
  /** The colour into which the row fades beside a button, to say that it scrolls. */
  fadeColor?: string;
}

/** A stream's tags on one line. Rotating scrolls back to the first. */
export const TagRow = memo(function TagRow({ tags, indent, onPressTag, fadeColor }: TagRowProps) {
  const { formatMessage } = useIntl();
  const { width } = useWindowDimensions();
  const row = (
    <ScrollView
      key={Math.round(width)}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={[styles.tags, { paddingStart: indent }]}
      testID="stream-tags"
    >
      {tags?.map(({ id, name }) =>
        name ? (
          <UserGeneratedTag
            key={id}
            label={name}
            onPress={() => onPressTag?.(name)}
            accessibilityLabel={formatMessage(messages.tag, { tagName: name })}
            testID={`stream-tag-${id}`}
          />
        ) : null,
      )}
    </ScrollView>
  );
  if (!fadeColor) return row;
  return (
    <View>
      {row}
      <RowFade color={fadeColor} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  tags: { gap: 5, paddingVertical: 4, paddingEnd: spacing.s0200 },
});
