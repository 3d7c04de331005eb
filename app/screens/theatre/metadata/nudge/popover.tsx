/*
 * Shows the follow callout at its anchor and reports to the nudge when it appears and ends. The
 * display follows the turn granted by useTurn, not the visible prop alone. User actions first name
 * their reason and then close or dismiss the nudge, which clears it in the store; the owner then
 * unmounts this component, and the cleanup ends the display.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { type AnchorRef, defineMessages, FTUEPopover, useSpeaking, useTurn } from '#app/components';
import { useRoomChanges, useRoomFor } from '../../layout';
import { GRAPHIC_WIDTH } from './art';
import { RecommendedFollowsCalloutGraphic } from './graphic';
import type { RecommendedFollowNudge } from './use-nudge';

/** An ignored hint ends, so that what waits for its turn can show. */
const DISPLAY_MS = 15_000;

/**
 * Keyed by variant, because the title is looked up with the variant's name.
 */
const titles = defineMessages({
  variant_a: { id: 'FollowNudge.titleA', defaultMessage: 'Catch the next stream' },
  variant_b: { id: 'FollowNudge.titleB', defaultMessage: 'Join the regulars' },
  variant_c: { id: 'FollowNudge.titleC', defaultMessage: 'Give this channel a lift' },
  variant_d: { id: 'FollowNudge.titleD', defaultMessage: 'Found a new favorite?' },
});

const messages = defineMessages({
  body: {
    id: 'FollowNudge.body',
    defaultMessage: 'Follow {displayName} to hear when they go live. It costs nothing.',
  },
  dismiss: { id: 'FollowNudge.dismiss', defaultMessage: 'Dismiss' },
});

interface RecommendedFollowsPopoverProps {
  /**
   * Not nullable: the owner mounts the popover only while a nudge is due.
   */
  nudge: RecommendedFollowNudge;
  channelDisplayName: string;
  /** Whether the metadata is visible. */
  visible: boolean;
  anchorRef: AnchorRef;
  /** Whether the card is expanded, which moves the follow button. */
  isCardExpanded: boolean;
}

/** The callout under the follow button. */
export function RecommendedFollowsPopover(props: RecommendedFollowsPopoverProps) {
  const { nudge } = props;
  const visible = useTurn('offer', 'follow', props.visible);
  const { variant, onDisplayChange, setUserEndReason } = nudge;
  const roomChanges = useRoomChanges();
  const hasRoom = useRoomFor('hasExtras');
  const { formatMessage } = useIntl();
  // Runs on mount too, where a false is harmless: ending a display that never began returns null
  // and tracks nothing.
  useEffect(() => onDisplayChange(visible), [onDisplayChange, visible]);
  // A separate effect whose cleanup passes true, so that an unmount is told apart from a collapse.
  // As a cleanup of the effect above, it would also run when visibility changes and report each
  // collapse as an unmount.
  useEffect(() => () => onDisplayChange(false, true), [onDisplayChange]);
  // Closing from here names no reason, so the display is tracked as ending with 'unmount'.
  const focusProps = useSpeaking(visible ? nudge.channelID : null, nudge.close, DISPLAY_MS);
  return (
    <FTUEPopover
      show={visible}
      anchorRef={props.anchorRef}
      remeasureToken={`${props.isCardExpanded} ${roomChanges}`}
      placement="bottom"
      maxWidth={GRAPHIC_WIDTH}
      // Without its picture, the hint leaves the composer free on a small phone.
      graphic={
        hasRoom ? (
          <RecommendedFollowsCalloutGraphic variant={variant} emoteUrls={nudge.emoteUrls} />
        ) : undefined
      }
      title={formatMessage(titles[variant])}
      description={formatMessage(messages.body, { displayName: props.channelDisplayName })}
      onRequestClose={() => {
        // The reason must come before close: the store keeps it only while a display is running,
        // and closing leads to the end of that display.
        setUserEndReason('back');
        nudge.close();
      }}
      dismissButton={{
        accessibilityLabel: formatMessage(messages.dismiss),
        onPress() {
          // Same order as above. Besides hiding the callout, dismiss stores the channel, so later
          // theatres skip it.
          setUserEndReason('dismiss');
          nudge.dismiss();
        },
      }}
      focusProps={focusProps}
      testID="recommended-follows-callout"
    />
  );
}
