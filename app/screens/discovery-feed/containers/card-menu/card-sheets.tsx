/*
 * Runs everything behind a card's overflow menu: sharing, feedback, reporting, blocking and
 * opening the full video. The node is first turned into a menu item, and without one nothing is
 * rendered. The menu's callbacks then open the follow-up sheets through the shared sheet state,
 * while reports go to the feed's reporter and hidden or blocked content goes to the feed store.
 * Work that must wait for the menu runs from its `onClosed`.
 */
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import {
  defineMessages,
  type HostedSheetProps,
  useDeferUntilClosed,
  useLivePicture,
  useOpenedOnce,
} from '#app/components';
import { LinkShareSheet } from '#app/components/share';
import { isFollowing } from '#app/follow';
import { hostNavigation } from '#app/host';
import { noop, useTrack } from '#app/platform';
import { ReportWizard } from '#app/portal/report';
import { obstructCards, useObstructCards } from '../../card-kit';
import { buildRecFeedbackItem, useFeedItemSheets, useStaffDebugInfoGetter } from '../../cards/menu';
import { FeedbackBottomSheet, type FeedbackChoice, FeedOverflowMenu } from '../../cards/menu/sheets';
import { usePreferredClipOrientation } from '../../clips/visuals';
import { type FeedContainerProps, useFeedServices } from '../../context';
import {
  buildFeedShareEvent,
  getFilteredFeedLocation,
  nodeToInteractionItem,
  reportsFeedInteractions,
} from '../../model';
import {
  hiddenChannelId,
  itemIdOf,
  loadedFromCategory,
  sessionId,
  sessionOfTab,
  useFeedStoreApi,
} from '../../store';
import { type MenuItem, toMenuItem } from './menu-item';

const messages = defineMessages({
  share: {
    id: 'FeedMenu.shareTitle',
    defaultMessage: '{type, select, clip {Share Clip} vod {Share Video} other {Share Stream}}',
  },
});

type CardSheetsProps = FeedContainerProps & HostedSheetProps;

/** A card's menu and its follow-up sheets. */
export function CardSheets(props: CardSheetsProps) {
  // The orientation hook runs whether or not the node gives an item.
  const item = toMenuItem(props.node, usePreferredClipOrientation());
  return item && <ItemSheets {...props} item={item} />;
}

/**
 * Separate from `CardSheets` so that its hooks can count on an item.
 */
function ItemSheets({
  node,
  container: { edge, index, feedTab },
  visible,
  onClose,
  item,
}: CardSheetsProps & { item: MenuItem }) {
  const { formatMessage } = useIntl();
  const track = useTrack();
  const { tracking, reporter, follows } = useFeedServices();
  const store = useFeedStoreApi();
  const sheets = useFeedItemSheets(obstructCards, { visible, onClose });
  // A clip that played on could end, and move the feed under the menu.
  useObstructCards(visible && node.__typename === 'FeedClip');
  const getStaffDebugInfo = useStaffDebugInfoGetter(
    edge,
    (id) => tracking.getItemTrackingId({ id }),
    () => index,
  );
  // This flag and `hasShared` keep the feedback and share sheets out of the tree until they are
  // needed; the report wizard is rendered from the start.
  const hasAskedFeedback = useOpenedOnce(sheets.feedbackOpen);
  const hasShared = useOpenedOnce(sheets.shareOpen);
  // The menu closes itself after "Go to Full Video".
  const afterMenu = useDeferUntilClosed({ show: visible, onClose: noop });

  const { type, channel, game, broadcastId, clipSlug, share, fullVideo } = item;
  // Called for every kind of item, as a hook must be, though the share sheet uses the result only
  // for live content.
  const livePicture = useLivePicture(share.thumbnailURL);
  // Read without subscribing: these are actions, and store changes need not re-render the sheets
  // through this line.
  const { hideItem, unhideItem, blockUsers } = store.getState();
  // There may be no session for the tab; the feedback sheet then gets the location 'UNKNOWN' and
  // no session id.
  const session = sessionOfTab(store, feedTab);
  const name = channel.displayName || channel.login || '';
  const itemId = itemIdOf(node) ?? '';
  // Remembers what the last rejection hid, so that undo restores those ids. Nothing drawn depends
  // on it, hence a ref.
  const rejectedIds = useRef<readonly string[]>([]);
  const itemTrackingId = tracking.getItemTrackingId(edge);
  const { location } = tracking.getPageContext();
  // One description of the item serves both the menu and the feedback sheet, so their feedback
  // carries the same tracking ids.
  const recFeedbackItem = {
    ...buildRecFeedbackItem(type, {
      broadcaster: channel,
      game,
      broadcastId,
      clipSlug,
      trackingLocation: location,
    }),
    itemTrackingId,
    modelTrackingId: edge.id,
  };
  // Null for a node that takes no part in feed interactions. The handlers below check it and still
  // do the rest of their work.
  const interactionItem = reportsFeedInteractions(node) ? nodeToInteractionItem(node) : null;

  // Tracks only that sharing was started. The share itself is reported from the sheet's
  // `onShared`, with the platform chosen.
  function startShare(): void {
    const { event, properties } = buildFeedShareEvent({
      action: 'initiate',
      channelId: channel.id,
      contentType: share.contentType,
      contentId: share.contentId,
      itemTrackingId,
      location,
    });
    track(event, properties);
    sheets.setShareOpen(true);
  }

  function startReport(): void {
    // Sent as the wizard opens, so it counts the start of a report even if the viewer then gives
    // up.
    if (interactionItem) reporter.reportReport(interactionItem, channel.id);
    sheets.setReportOpen(true);
  }

  function hideRejected(choice: FeedbackChoice): void {
    // A channel is hidden through one id of its own instead of the ids of its items.
    if (choice === 'channel') rejectedIds.current = [hiddenChannelId(channel.id)];
    // Of a category, only what has loaded: later pages follow what the service has learnt.
    else rejectedIds.current = [...(game ? loadedFromCategory(store.getState(), game.id) : []), itemId];
    // The list is complete before the first `hideItem`, so hiding cannot change what was looked up
    // in the store.
    for (const id of rejectedIds.current) hideItem(id);
  }

  // Shared by the menu and the report wizard, so a block from either is reported and applied in
  // the same way.
  function onBlocked(): void {
    if (interactionItem) reporter.reportBlock(interactionItem, channel.id);
    blockUsers([channel.id]);
  }

  return (
    <>
      <FeedOverflowMenu
        visible={visible}
        onClose={onClose}
        onClosed={() => {
          // Both need to hear that the menu has closed: `sheets` for its own follow-ups,
          // `afterMenu` for the full video that waits to be opened.
          sheets.onOverflowClosed();
          afterMenu.onClosed();
        }}
        channel={{ id: channel.id, name, isFollowing: follows.get(channel.id) ?? isFollowing(channel) }}
        recFeedbackItem={recFeedbackItem}
        onShare={startShare}
        onNotInterested={() => sheets.setFeedbackOpen(true)}
        onReport={startReport}
        onBlocked={onBlocked}
        onWatchFullVideo={
          // Only the host plays past broadcasts from the feed.
          fullVideo && hostNavigation.isAvailable
            ? () =>
                afterMenu.deferUntilClosed(() =>
                  hostNavigation.openVod(fullVideo.id, fullVideo.offsetSeconds),
                )
            : undefined
        }
        getStaffDebugInfo={getStaffDebugInfo}
      />
      {hasAskedFeedback && (
        <FeedbackBottomSheet
          visible={sheets.feedbackOpen}
          onClose={() => sheets.setFeedbackOpen(false)}
          channelId={channel.id}
          channelDisplayName={name}
          categoryId={game?.id}
          {...item.interaction}
          feedLocation={
            session ? getFilteredFeedLocation(session.feedLocation, session.subfeedFilter) : 'UNKNOWN'
          }
          sourceItemPage={location}
          recFeedbackItem={recFeedbackItem}
          getFeedSessionId={() => session && sessionId(session)}
          onHidden={hideRejected}
          onUndo={() => {
            // Goes through the ids of the last rejection, each passed with the item that the
            // viewer rejected.
            for (const id of rejectedIds.current) unhideItem(id, itemId);
          }}
        />
      )}
      {hasShared && (
        <LinkShareSheet
          show={sheets.shareOpen}
          onClose={() => sheets.setShareOpen(false)}
          title={formatMessage(messages.share, { type })}
          url={share.url}
          thumbnailURL={share.contentType === 'live' ? livePicture : share.thumbnailURL}
          isPortraitThumbnail={share.isPortrait}
          onShared={(platform) => interactionItem && reporter.reportShare(interactionItem, platform)}
          testID="feed-share"
        />
      )}
      <ReportWizard
        visible={sheets.reportOpen}
        onClose={() => sheets.setReportOpen(false)}
        targetUserID={channel.id}
        channelID={channel.id}
        channelDisplayName={name}
        {...item.report}
        onTargetBlocked={onBlocked}
      />
    </>
  );
}
