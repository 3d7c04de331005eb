import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useQuickCheeringOpen } from '#app/commerce/quick-cheering';
import {
  MiniEventsPills,
  type MiniEventsPillsProps,
  PILL_HEIGHT,
  useCurrentMiniEventsPillPresence,
} from '#app/community/highlights/pills';
import { radii, spacing } from '#app/components';
import { useLandscapeCutoutSide } from '#app/host';
import { isRightToLeft, useScreenReaderEnabled } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { oneChatOverlayDragPosition, oneChatOverlayIsOnRight } from '#app/settings';
import { useStorage } from '#app/storage';
import { type Size, useChannel, useTheatreSelector } from '#app/theatre-session';
import { resolveCommerceChatMode } from '../layout';
import { type FeatureActions, OverlayActions } from './actions';
import { useBoxBounds } from './box-bounds';
import { CollapsedChat } from './collapsed-chat';
import { useOneChatOverlayOpacity } from './colors';
import { DragDropZones, useBoxDrag } from './drag';
import { type ColumnHandoffs, ExpandedChat } from './expanded-chat';
import {
  ACTION_GAP,
  ACTION_SIZE,
  countActionsBesidePlayer,
  resolveDrop,
  resolveOverlayActionMargins,
  restingX,
  restoreY,
  type ScreenEdges,
} from './placement';
import { useSeenPills } from './use-seen-pills';

const COLLAPSED_HEIGHT_FRACTION = 0.34;
/** The expanded chat's header and a few lines. With less room it makes way for the player's controls. */
const MIN_EXPANDED_HEIGHT = 160;
/** While the player's controls show, box and buttons move up by this much to uncover the bottom row and the bar. */
const CONTROLS_CLEARANCE = 76;
/** The player's top row, which minimizes the theatre. In a low window the buttons stay below it. */
const TOP_ROW = 52;
const PILL_ROOM = PILL_HEIGHT + spacing.s0100;

/** Lines the buttons up from a physical side, which a right-to-left layout would otherwise mirror. */
function actionsStyle(buttonsOnRight: boolean, edges: ScreenEdges) {
  const { paddingLeft, paddingRight, paddingBottom } = resolveOverlayActionMargins({
    buttonsOnRight,
    ...edges,
  });
  const paddingHorizontal = buttonsOnRight ? paddingRight : paddingLeft;
  const flexDirection = buttonsOnRight === isRightToLeft() ? 'row' : 'row-reverse';
  return { paddingHorizontal, paddingBottom, flexDirection } as const;
}

export interface OneChatOverlayProps
  extends ColumnHandoffs,
    FeatureActions,
    Pick<MiniEventsPillsProps, 'onOpenPrediction'> {
  /** Whether the player already shows the Zelvane, which then gets no pill. */
  isCondensedZelvaneShowing?: boolean;
  isExpanded: boolean;
  onToggleExpanded(): void;
  testID: string;
}

/** Places the chat box on one side of the stage, and the action buttons on the other. */
export function OneChatOverlay({ stage, ...props }: OneChatOverlayProps & { stage: Size }) {
  const { isExpanded, onToggleExpanded, testID } = props;
  const edges = { cutoutSide: useLandscapeCutoutSide(), insets: useSafeAreaInsets() };
  const colors = useOneChatOverlayOpacity();
  const { value: isOnRight, setValue: setOnRight } = useStorage(oneChatOverlayIsOnRight);
  const { value: stored, setValue: store } = useStorage(oneChatOverlayDragPosition);
  const hasControls = useTheatreSelector((state) => state.controlsVisible);
  const bandHeight = useTheatreSelector((state) => state.metadataBandHeight);
  const adPlaying = useIsAdPlaying();
  // An ad's bottom row has its countdown, so it never hides.
  const clearance = (hasControls || adPlaying ? CONTROLS_CLEARANCE : 0) + (hasControls ? bandHeight : 0);
  const hasScreenReader = useScreenReaderEnabled();
  const isQuickCheering = useQuickCheeringOpen();
  const channelId = useChannel().id;
  const [seenPills, markPillSeen] = useSeenPills();
  const hasPill = useCurrentMiniEventsPillPresence(seenPills, props.isCondensedZelvaneShowing);

  const bounds = useBoxBounds(stage);
  const free = {
    topBound: bounds.topBound + (hasPill ? PILL_ROOM : 0),
    bottomBound: bounds.bottomBound - clearance,
  };
  // On a low phone the band can reach above the pill. A negative height would count as none, and the box would grow.
  const room = Math.max(0, free.bottomBound - free.topBound);
  const height = isExpanded ? room : Math.min(room, stage.height * COLLAPSED_HEIGHT_FRACTION);
  // The controls soon hide again, except for screen readers.
  const isCrowdedOut = isExpanded && hasControls && room < MIN_EXPANDED_HEIGHT && !hasScreenReader;
  const lowest = free.bottomBound - height;
  const y = Math.max(free.topBound, Math.min(restoreY(stored, bounds, height), lowest));
  const x = restingX(bounds, isOnRight);
  const drag = useBoxDrag({ x, y }, (point) => {
    const drop = resolveDrop(point, bounds, height, { y, highest: free.topBound, lowest, stored });
    setOnRight(drop.isOnRight);
    // The expanded box takes the whole height, so its drop says nothing about the collapsed one's.
    if (!isExpanded) store(drop.position);
  });

  // Ads are often bright, and have texts of their own.
  const backgroundColor =
    isExpanded || adPlaying ? colors.expandedChatBackgroundColor : colors.collapsedChatBackgroundColor;
  // Positions count from the left edge in every writing direction.
  const start = isRightToLeft() ? stage.width - bounds.chatBoxWidth : 0;
  const actions = actionsStyle(!isOnRight, edges);
  const highestActions = stage.height - TOP_ROW - ACTION_SIZE - actions.paddingBottom;
  // Of an ad they cover as little as possible. Chat stays open meanwhile, so the way to write does, too.
  const restingActions = isExpanded && !adPlaying ? undefined : 1;
  return (
    <>
      {drag.isDragging && <DragDropZones bounds={bounds} start={start} testID={testID} />}
      {!isQuickCheering && !drag.isDragging && (
        <View style={[styles.actions, actions, { bottom: Math.min(clearance, highestActions) }]}>
          <OverlayActions
            {...props}
            limit={
              hasControls && !adPlaying
                ? countActionsBesidePlayer(stage.width, actions.paddingHorizontal)
                : restingActions
            }
            hasDetails={hasControls && bandHeight > 0}
            backgroundColor={colors.buttonBackgroundColor}
          />
        </View>
      )}
      <View
        style={[
          styles.pills,
          { start, top: y - PILL_ROOM, width: bounds.chatBoxWidth, transform: [{ translateX: x }] },
        ]}
      >
        <MiniEventsPills
          dismissedIds={seenPills}
          skipZelvane={props.isCondensedZelvaneShowing}
          channelId={channelId}
          chatMode={resolveCommerceChatMode('landscape-one-chat', isExpanded)}
          onDismissPill={markPillSeen}
          onEnterColumnChat={props.onEnterColumnChat}
          onOpenPrediction={props.onOpenPrediction}
        />
      </View>
      <Animated.View
        style={[
          styles.box,
          { start, width: bounds.chatBoxWidth, height, backgroundColor },
          isCrowdedOut && styles.hidden,
          drag.style,
        ]}
        testID="one-chat-box"
      >
        {isExpanded ? (
          <ExpandedChat {...props} drag={drag} onCollapse={onToggleExpanded} />
        ) : (
          <CollapsedChat drag={drag} onExpand={onToggleExpanded} />
        )}
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  box: { position: 'absolute', top: 0, borderRadius: radii.large, overflow: 'hidden' },
  pills: { position: 'absolute', pointerEvents: 'box-none' },
  actions: { position: 'absolute', start: 0, end: 0, gap: ACTION_GAP, pointerEvents: 'box-none' },
});
