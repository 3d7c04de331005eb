/*
 * Renders a live followed channel as a pressable row with a thumbnail, names, title, category and
 * tags. The exported wrapper sets up the image gates and renders nothing for a stream without a
 * broadcaster; the inner row can then rely on having one. The inner row derives its texts from the
 * stream and sends its events through one tracking hook. Its handlers first report the tap and
 * then call the parent, and the same handlers serve both the visible links and the accessibility
 * actions.
 */
import { memo, useCallback, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { formatCompactNumber, formatConjunctionList, formatUnitList } from '#app/components';
import { takesPart } from '#app/screens/shared/collaboration/guests';
import { doesStreamContainSexualThemes, rowThumbnailSource } from '#app/screens/shared/media-cards';
import { useViewerCount } from '../../model';
import { useFollowingRowImageGates } from '../impressions';
import type { ChannelMenuTarget } from '../menu';
import { useFollowingCardTracking } from './card-tracking';
import { ChannelAvatar, FollowingCollaborationBar, FollowingCollaboratorAvatars } from './collaboration';
import { type ImageSettlers, RowLatency } from './image-gates';
import { CATEGORY_A11Y_LABEL, formatViewers, rowMessages, TAG_LIST_A11Y_LABEL } from './messages';
import { PressableRow, type RowAction } from './pressable-row';
import { CategoryLink, NameLine, TitleRow } from './row-parts';
import type { Broadcaster, FollowingLiveStream } from './stream';
import { RowTags } from './tags';
import { FollowingRowThumbnail } from './thumbnail';
import { useRowTags } from './use-row-tags';

/**
 * Keeps tag actions apart from the fixed ones, since PressableRow runs the first action whose name
 * matches. A tag called "openProfile" becomes "openTag:openProfile" and so cannot open the
 * profile.
 */
const TAG_ACTION_PREFIX = 'openTag:';
const LATENCY_NAMES = {
  row: 'FollowingChannelRow',
  thumbnail: 'FollowingRowThumbnail',
  avatar: 'FollowingRowAvatar',
};

interface ChannelRowProps {
  stream: FollowingLiveStream;
  itemPosition: number;
  /** The analytics value of the list's sort. */
  sortMethod?: string;
  onOpenChannel(stream: FollowingLiveStream): void;
  onOpenProfile(login: string): void;
  onOpenCategory(slug: string): void;
  onOpenTag(name: string): void;
  onOpenMenu?(target: ChannelMenuTarget): void;
}

/**
 * Lists the users who stream along, without the broadcaster, whose avatar is drawn separately.
 * Entries without a user are dropped, and a channel without a collaboration gives an empty list,
 * so callers need to check just the length.
 */
const otherCollaboratorsOf = ({ id, channel }: Broadcaster) =>
  channel?.collaboration?.collaborators
    ?.filter(takesPart)
    .flatMap((one) => (one?.user && one.user.id !== id ? one.user : [])) ?? [];

const FollowingChannelRow = memo(function FollowingChannelRow(
  props: ChannelRowProps & ImageSettlers & { impressionId: string; broadcaster: Broadcaster },
) {
  // The broadcaster comes as its own prop because the wrapper has already ruled out null, which
  // the stream's own field still allows.
  const { stream, broadcaster, impressionId, onOpenTag, onOpenMenu, onAvatarSettled } = props;
  const intl = useIntl();
  const { game, freeformTags, costreamDetails } = stream;
  const { id: channelId, roles } = broadcaster;
  const login = broadcaster.login ?? '';
  // Uses || and not ??, so an empty display name falls back to the login too.
  const displayName = broadcaster.displayName || login;
  const title = broadcaster.broadcastSettings?.title;
  const categoryName = game?.displayName;
  const viewers = useViewerCount(stream);
  const isBlurred = doesStreamContainSexualThemes(stream);
  const others = otherCollaboratorsOf(broadcaster);
  // A channel that organizes the co-stream itself gets null, so that its own avatar is not shown
  // beside its title. Without a co-stream the value is undefined, which TitleRow treats the same
  // way.
  const organizer = costreamDetails?.organizer?.id === channelId ? null : costreamDetails?.organizer;
  // Tags with a missing or empty name are dropped: "Cozy" and "" give ["Cozy"]. The memo keeps the
  // same array until the stream's tags change, so a new viewer count alone does not hand
  // useRowTags a new list.
  const tagNames = useMemo(() => freeformTags?.flatMap(({ name }) => name || []) ?? [], [freeformTags]);

  const { trackDisplay, trackClick } = useFollowingCardTracking('live_channels', {
    content: 'live',
    itemPosition: props.itemPosition,
    channelID: channelId,
    gameID: game?.id,
    category: categoryName,
    itemViewCount: viewers,
    isParticipatingDJ: roles?.isParticipatingDJ,
    isMatureContentBlurred: isBlurred,
    freeformTagNames: tagNames,
    sortMethod: props.sortMethod,
  });
  // The row never calls trackDisplay itself. It hands it over here, because the display event also
  // names the tags that were shown.
  const tags = useRowTags({ impressionId, channelId, tagNames, trackDisplay });

  // The order matters to the analytics: the click is reported before the streak interaction, and
  // both before the parent is told to open the stream.
  function openChannel(): void {
    trackClick('video_thumbnail');
    tags.trackWatchStreakInteraction();
    props.onOpenChannel(stream);
  }
  function openProfile(): void {
    trackClick('avatar');
    props.onOpenProfile(login);
  }
  // The tap is reported even when the game has no slug, but then nothing opens.
  function openCategory(): void {
    trackClick('category');
    if (game?.slug) props.onOpenCategory(game.slug);
  }
  // trackClick is stable, so this callback changes only when the parent passes another onOpenTag.
  const openTag = useCallback(
    (name: string) => {
      trackClick('tag', { freeform_tag_name: name });
      onOpenTag(name);
    },
    [trackClick, onOpenTag],
  );
  // Given to PressableRow only if the parent passed onOpenMenu. Otherwise the row would offer a
  // menu action that does nothing.
  const openMenu = () =>
    onOpenMenu?.({
      channelId,
      login,
      displayName,
      gameName: categoryName,
      isPartner: roles?.isPartner,
      isLive: true,
    });

  // Stays empty without a category, which removes both the label part and the openCategory action
  // below.
  const categoryLabel = categoryName && intl.formatMessage(CATEGORY_A11Y_LABEL, { categoryName });
  // Serves the whole row and single actions alike: one name reads "Tag, Cozy", while several begin
  // with "Tags,".
  const tagsLabel = (names: readonly string[]) =>
    intl.formatMessage(TAG_LIST_A11Y_LABEL, { count: names.length, tagList: formatUnitList(intl, names) });
  const otherNames = others.map((user) => user.displayName || user.login || '');
  // On a screen reader these replace the inner links, so a new link in the row needs an entry here
  // as well. The category and tag entries exist only when there is something to open.
  const actions: RowAction[] = [
    {
      name: 'openProfile',
      label: intl.formatMessage(rowMessages.openProfile, { displayName }),
      run: openProfile,
    },
    ...(categoryLabel ? [{ name: 'openCategory', label: categoryLabel, run: openCategory }] : []),
    ...tags.tagActionNames.map((name) => ({
      name: TAG_ACTION_PREFIX + name,
      label: tagsLabel([name]),
      // Passes the bare tag name; the prefix belongs to the action's name alone.
      run: () => openTag(name),
    })),
  ];

  return (
    <PressableRow
      labelParts={[
        displayName,
        others.length > 0 &&
          intl.formatMessage(rowMessages.collaborators, { names: formatConjunctionList(intl, otherNames) }),
        formatViewers(intl, viewers),
        title,
        categoryLabel,
        tags.tagActionNames.length > 0 && tagsLabel(tags.tagActionNames),
      ]}
      actions={actions}
      onPress={openChannel}
      onOpenMenu={onOpenMenu && openMenu}
      onLayout={tags.onLayout}
      testID={`following-channel-${login}`}
    >
      <View style={styles.preview}>
        <FollowingRowThumbnail
          previewImageURL={stream.previewImageURL}
          verticalPreviewImageURL={stream.verticalPreviewImageURL}
          isDualFormat={stream.isDualFormat}
          width={stream.width}
          height={stream.height}
          viewers={formatCompactNumber(intl, viewers)}
          isBlurred={isBlurred}
          onSettled={props.onThumbnailSettled}
          testID={`following-preview-${login}`}
        />
      </View>
      <View style={styles.details}>
        <NameLine name={displayName} isPartner={roles?.isPartner} onPressAvatar={openProfile}>
          {others.length > 0 ? (
            <FollowingCollaboratorAvatars
              broadcaster={broadcaster}
              otherCollaborators={others}
              onBroadcasterAvatarSettled={onAvatarSettled}
            />
          ) : (
            <ChannelAvatar user={broadcaster} onSettled={onAvatarSettled} />
          )}
        </NameLine>
        <TitleRow login={login} title={title} organizer={organizer} />
        {!!categoryName && <CategoryLink name={categoryName} onPress={openCategory} />}
        <RowTags
          channelId={channelId}
          login={login}
          tagNames={tags.shownTagNames}
          hasCommerceTag={tags.hasCommerceTag}
          hasWatchStreakTag={tags.showWatchStreakTag}
          rowDisplayed={tags.displayed}
          onPressTag={openTag}
          onTagsShown={tags.onTagsShown}
          onVisibleTagsChange={tags.onVisibleTagsChange}
        />
      </View>
      {others.length > 0 && <FollowingCollaborationBar />}
    </PressableRow>
  );
});

/** A followed channel that is live. On the first screen its images hold up the page's load time. */
export const TrackedFollowingChannelRow = memo(function TrackedFollowingChannelRow({
  cellKey,
  gatesAppLoad,
  ...props
}: ChannelRowProps & { cellKey: string; gatesAppLoad: boolean }) {
  const { broadcaster } = props.stream;
  // A row without a broadcaster is kept out of the first pass: it draws no images, so none could
  // ever settle and release the load time. The two image flags tell the gates which images there
  // are to wait for.
  const gates = useFollowingRowImageGates({
    id: cellKey,
    inFirstPass: gatesAppLoad && !!broadcaster,
    hasThumbnailImage: rowThumbnailSource(props.stream) !== null,
    hasAvatarImage: !!broadcaster?.profileImageURL,
  });
  // Must stay below the hook, since React needs the same hooks to run on each render.
  if (!broadcaster) return null;
  return (
    <>
      <RowLatency names={LATENCY_NAMES} gates={gates} />
      <FollowingChannelRow
        {...props}
        // The first-viewport tracker finds the row by the id of its impression.
        impressionId={cellKey}
        broadcaster={broadcaster}
        onThumbnailSettled={gates.settleThumbnail}
        onAvatarSettled={gates.settleAvatar}
      />
    </>
  );
});

/**
 * The preview takes 40% of the width up to 220: a width of 500 gives 200, while 700 would give 280
 * and is held at 220. The details fill the rest.
 */
const styles = StyleSheet.create({
  preview: { width: '40%', maxWidth: 220 },
  details: { flex: 1, gap: 1.5, marginStart: 8 },
});
