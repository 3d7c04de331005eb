import type { AnalyticsClient } from '#app/platform';
import { buildStageDimensionProps, type PlayerTrackingState, THEATRE_PLAYER_TYPE } from '#app/player';
import type { TheatreLayoutMode } from '#app/theatre-session';

/** How a message was sent: with the button or the keyboard's Enter key. */
export type SendAction = 'click' | 'enter';

/** The channel and playback context of a sent message. */
export interface ChatSentFacts {
  channelID: string | null | undefined;
  channelLogin: string | null | undefined;
  layoutMode: TheatreLayoutMode | null;
  screenName: string;
  isReply: boolean;
  subOnlyMode: boolean;
  emotePickerSID: string;
  playSessionId?: string;
  videoWidth?: number;
  videoHeight?: number;
  game?: string;
  partner?: boolean;
  stageDimensions: ReturnType<typeof buildStageDimensionProps>;
}

export const videoFacts = (video: PlayerTrackingState | undefined) => ({
  playSessionId: video?.playSessionID,
  videoWidth: video?.videoWidth,
  videoHeight: video?.videoHeight,
  game: video?.game,
  partner: video?.isPartner,
  stageDimensions: buildStageDimensionProps(video),
});

export interface ChatSent extends ChatSentFacts {
  sendAction: SendAction;
  /** The GIF's id, if the message is one. */
  gifID?: string;
  gifPickerSID?: string;
}

const COLUMN_MODES: readonly (TheatreLayoutMode | null)[] = ['portrait', 'landscape-column-chat'];

function aspectRatio({ videoWidth: width, videoHeight: height }: ChatSentFacts): number | null {
  if (width === undefined && height === undefined) return 16 / 9;
  return width === undefined || height === undefined || height <= 0 ? null : width / height;
}

export const buildChatSentProps = (sent: ChatSent) => ({
  send_action: sent.sendAction,
  is_reply: sent.isReply && !sent.gifID,
  sub_only_mode: sent.subOnlyMode,
  player: THEATRE_PLAYER_TYPE,
  channel_id: sent.channelID ?? '',
  channel: sent.channelLogin ?? '',
  play_session_id: sent.playSessionId ?? '',
  chatroom_type: COLUMN_MODES.includes(sent.layoutMode) ? 'column_chat' : 'vexora_chat',
  live: true,
  game: sent.game ?? '',
  partner: sent.partner ?? false,
  screen_name: sent.screenName,
  ...sent.stageDimensions,
  viewer_context: 'channelPage',
  aspect_ratio: aspectRatio(sent),
  emote_picker_sid: sent.emotePickerSID,
  ...(sent.gifID && { gif_id: sent.gifID }),
  ...(sent.gifPickerSID && { gif_picker_sid: sent.gifPickerSID }),
});

const MENTION = /^["'*([{</]*@([\w\-\u0080-\uffff]+)/;

/** The names mentioned in a text, as written and with repeats, except the viewer's own. */
export function extractMentionedDisplayNames(
  text: string,
  ownLogin: string | null | undefined,
  ownDisplayName: string | null | undefined,
): string[] {
  return text.split(/\s+/).flatMap((word) => {
    const name = MENTION.exec(word)?.[1];
    const isOwn = name === ownDisplayName || name?.toLowerCase() === ownLogin?.toLowerCase();
    return name && !isOwn ? name : [];
  });
}

export function trackMentions(
  track: AnalyticsClient['track'],
  text: string,
  { channelID, channelLogin, isReply }: ChatSentFacts,
  viewer: { login?: string | null; displayName?: string | null },
): void {
  for (const name of extractMentionedDisplayNames(text, viewer.login, viewer.displayName)) {
    track('chat_mention_used', {
      is_host_mode: false,
      is_using_web_sockets: true,
      chatroom_type: 'vexora_chat',
      mentioned_user_display_name: name,
      ...(viewer.login && { user: viewer.login }),
      is_reply: isReply,
      channel: channelLogin ?? '',
      ...(channelID && { channel_id: channelID }),
    });
  }
}
