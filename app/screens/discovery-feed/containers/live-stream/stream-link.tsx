import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet } from 'react-native';
import { defineMessages } from '#app/components';
import { useRowAccessibilityTarget } from '../../focus';
import type { StreamContent } from '../../model';

const messages = defineMessages({
  open: { id: 'Feed.openStream', defaultMessage: 'Watch {displayName}: {title}' },
});

interface StreamLinkProps {
  broadcaster: NonNullable<StreamContent['broadcaster']>;
  /** What the picture says besides, for screen readers. */
  details?: string;
  onOpen(): void;
  children?: ReactNode;
}

/** Fills its parent and opens the channel. A jump by screen reader lands here. */
export function StreamLink({
  broadcaster: { login, displayName, broadcastSettings },
  details,
  onOpen,
  children,
}: StreamLinkProps) {
  const { formatMessage } = useIntl();
  const label = formatMessage(messages.open, {
    displayName: displayName ?? login ?? '',
    title: broadcastSettings?.title ?? '',
  });
  return (
    <Pressable
      ref={useRowAccessibilityTarget()}
      style={StyleSheet.absoluteFill}
      onPress={onOpen}
      accessibilityRole="link"
      accessibilityLabel={[label, details].filter(Boolean).join(', ')}
      testID={`feed-stream-${login}`}
    >
      {children}
    </Pressable>
  );
}
