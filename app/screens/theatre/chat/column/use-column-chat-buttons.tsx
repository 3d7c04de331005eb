/*
 * Chooses between three layouts for the chat column: buttons in its header, buttons over the
 * video, or the plain label. The channel record is first turned into button props, then the
 * experiment's flag picks the place, and the player's state can still hide the overlay.
 */
import type { ReactNode } from 'react';
import { useGatedFlagString } from '#app/platform';
import { type ColumnChatButtonProps, ColumnChatHeaderButtons, ColumnChatSubButtons } from './column-buttons';

const EXPERIMENT = 'pemmaro_colchat_sub_button';

/** Where the experiment puts the channel's buttons. Reading the flag enrols the viewer, hence the gate. */
export function useColumnChatSubButtons(eligible: boolean) {
  // Any value besides the two named below, such as `control`, turns both places off.
  const treatment = useGatedFlagString(eligible, EXPERIMENT, 'control');
  return {
    showColumnChatSubButtonChatHeader: treatment === 'treatment_chat_header',
    showColumnChatSubButtonVideoOverlay: treatment === 'treatment_video_overlay',
  };
}

type WithGame = { game?: { displayName?: string | null } | null } | null;

export interface ColumnChannel {
  id: string;
  login: string | null;
  displayName: string | null;
  primaryColorHex?: string | null;
  stream?: WithGame;
  broadcastSettings?: WithGame;
  roles?: { isPartner?: boolean | null } | null;
}

/**
 * The game comes from the live stream if it names one, then from the broadcast settings, otherwise
 * it is null. A channel counts as live when it has a stream.
 */
const buttonPropsOf = (channel: ColumnChannel): ColumnChatButtonProps => ({
  channelId: channel.id,
  channelLogin: channel.login ?? '',
  channelDisplayName: channel.displayName ?? channel.login ?? '',
  channelGame: channel.stream?.game?.displayName ?? channel.broadcastSettings?.game?.displayName ?? null,
  partner: channel.roles?.isPartner ?? null,
  primaryColorHex: channel.primaryColorHex,
  isLive: Boolean(channel.stream),
});

export interface ColumnChatButtonsInput {
  eligible: boolean;
  channel: ColumnChannel | null | undefined;
  controlsVisible: boolean;
  adPlaying: boolean;
  /** The header's content when it has no buttons. */
  chatLabel: ReactNode;
}

/** Decides what the column's header holds, and what lies over the video. */
export function useColumnChatButtons(input: ColumnChatButtonsInput) {
  const { eligible, channel, chatLabel } = input;
  const buttons = eligible && channel ? buttonPropsOf(channel) : null;
  // The gate opens once there is a channel to show buttons for, so an ineligible viewer or a
  // missing channel doesn't enrol anyone.
  const placement = useColumnChatSubButtons(buttons !== null);
  const isInHeader = buttons && placement.showColumnChatSubButtonChatHeader;
  // Visible controls or a playing ad clear the video of the buttons. The header's buttons ignore
  // both.
  const isOnVideo =
    buttons && placement.showColumnChatSubButtonVideoOverlay && !input.controlsVisible && !input.adPlaying;
  return {
    chatHeader: isInHeader ? <ColumnChatHeaderButtons {...buttons} emptyContent={chatLabel} /> : chatLabel,
    videoOverlay: isOnVideo ? <ColumnChatSubButtons {...buttons} /> : null,
  };
}
