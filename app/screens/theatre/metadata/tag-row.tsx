import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { defineMessages, spacing, UserGeneratedTag } from '#app/components';

const messages = defineMessages({
  tag: { id: 'ChannelMetadata.tag', defaultMessage: 'Tag, {tagName}' },
});

interface TagRowProps {
  tags: readonly { id: string; name: string | null }[];
  /** The first tag's offset; tags still scroll out to the edge. */
  indent: number;
  onPressTag?: (name: string) => void;
}

/** A stream's tags on one line. Rotating scrolls back to the first. */
export function TagRow({ tags, indent, onPressTag }: TagRowProps) {
  const { formatMessage } = useIntl();
  const { width } = useWindowDimensions();
  return (
    <ScrollView
      key={Math.round(width)}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={[styles.tags, { paddingStart: indent }]}
      testID="stream-tags"
    >
      {tags.map(({ id, name }) =>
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
}

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  tags: { gap: 5, paddingVertical: 4, paddingEnd: spacing.s0200 },
});
