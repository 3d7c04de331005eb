import { memo } from 'react';
import { UserGeneratedTag } from '#app/components';
import { FollowingChannelCommerceIndicatorTag } from './commerce-tag';
import { FollowingRowTagLine, type TagLineEntry } from './tag-line';
import { FollowingChannelWatchStreakIndicatorTag } from './watch-streak';

interface RowTagsProps {
  channelId: string;
  login: string;
  tagNames: readonly string[];
  hasCommerceTag: boolean;
  hasWatchStreakTag: boolean;
  rowDisplayed: boolean;
  onPressTag(name: string): void;
  onTagsShown(names: readonly string[]): void;
  onVisibleTagsChange(names: readonly string[]): void;
}

/** A live row's tag line: the watch streak, the commerce tag, then the stream's own tags. */
export const RowTags = memo(function RowTags(props: RowTagsProps) {
  const { channelId, login, tagNames, rowDisplayed, onPressTag } = props;
  const entries: TagLineEntry[] = [];
  // The streak reports its impression on mount, so it takes the one place that is never dropped.
  if (props.hasWatchStreakTag) {
    entries.push({
      identity: 'watch-streak',
      name: '#watch-streak',
      render: () => (
        <FollowingChannelWatchStreakIndicatorTag
          channelID={channelId}
          rowDisplayed={rowDisplayed}
          testID={`following-watch-streak-${login}`}
        />
      ),
    });
  }
  if (props.hasCommerceTag) {
    entries.push({
      identity: 'commerce',
      name: '#commerce',
      render: () => (
        <FollowingChannelCommerceIndicatorTag channelID={channelId} testID={`following-commerce-${login}`} />
      ),
    });
  }
  for (const [index, name] of tagNames.entries()) {
    entries.push({
      // A stream can list a tag twice.
      identity: `${index}:${name}`,
      name,
      render: (isShown) => (
        <UserGeneratedTag label={name} disabled={!isShown} onPress={() => onPressTag(name)} />
      ),
    });
  }
  return (
    <FollowingRowTagLine
      entries={entries}
      setKey={entries.map(({ identity }) => identity).join()}
      onTagsShown={props.onTagsShown}
      onVisibleTagsChange={props.onVisibleTagsChange}
      testID={`following-tags-${login}`}
    />
  );
});
