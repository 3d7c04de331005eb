import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BackIcon,
  Button,
  defineMessages,
  IconButton,
  IconFollowHollow,
  IconHeart,
  spacing,
  Title,
} from '#app/components';
import type { GameFollowState } from '../category';

const messages = defineMessages({
  back: { id: 'CategoryTopBar.back', defaultMessage: 'Back' },
  follow: { id: 'CategoryTopBar.follow', defaultMessage: 'Follow' },
  // The viewer follows already.
  following: { id: 'CategoryTopBar.following', defaultMessage: 'Following' },
  followLabel: { id: 'CategoryTopBar.followLabel', defaultMessage: 'Follow {name}' },
  followingLabel: { id: 'CategoryTopBar.followingLabel', defaultMessage: 'Following {name}' },
});

export interface CategoryTopBarProps {
  title?: string | null;
  follow?: GameFollowState;
  onBack(): void;
}

export function CategoryTopBar({ title, follow, onBack }: CategoryTopBarProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.bar} testID="category-top-bar">
      <IconButton
        icon={<BackIcon size={24} />}
        accessibilityLabel={formatMessage(messages.back)}
        onPress={onBack}
        testID="category-back-button"
      />
      <View style={styles.title}>
        {!!title && (
          <Title size="title" ellipsis>
            {title}
          </Title>
        )}
      </View>
      {follow?.status === 'ready' && (
        <Button
          variant={follow.isFollowing ? 'secondary' : 'primary'}
          icon={follow.isFollowing ? IconHeart : IconFollowHollow}
          accessibilityLabel={formatMessage(
            follow.isFollowing ? messages.followingLabel : messages.followLabel,
            { name: follow.categoryDisplayName },
          )}
          onPress={follow.toggle}
          testID="category-follow-button"
        >
          {formatMessage(follow.isFollowing ? messages.following : messages.follow)}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: 52,
    paddingStart: spacing.s0050,
    paddingEnd: spacing.s0200,
  },
  title: { flex: 1 },
});
