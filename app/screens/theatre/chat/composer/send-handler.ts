import type { ChatReplyDetails } from '#app/chat';
import type { MessageTrayBehaviour, ReplyTarget } from '#app/chat-lines';
import { validateCheer } from '#app/commerce/cheermotes';
import { ROOM_MODE_COMMANDS } from '#app/moderation/commands';
import type { AnalyticsClient } from '#app/platform';
import { recordCrashInteraction } from '#app/telemetry';
import { isTypingCommand, type ParsedChatCommand, parseChatCommand } from '../commands';
import type { GateRequest } from '../restrictions';
import { buildChatSentProps, type ChatSentFacts, type SendAction, trackMentions } from './analytics';
import { toReplyDetails } from './replies';
import type { ComposerCheer } from './use-composer-cheer';

/**
 * False when the text was rejected and stays in the field. Otherwise a promise of the drop reason, or null.
 */
export type SendAnswer = false | Promise<string | null>;

/** What reached chat: an ordinary message or a cheer. */
export type SentKind = 'message' | 'cheer';

/** The command runners. Each reports its own outcome. */
export interface ChatCommandActions {
  onColor(color: string): void;
  onBlock(username: string): void;
  onUnblock(username: string): void;
  onUser(username: string): void;
  onListMods(): void;
  onListVips(): void;
  /** Shows a text in chat. */
  onNotice(text: string): void;
  /** Resolves with the notice of a failure, or null. The notice is empty if the viewer knows why. */
  onAnnounce(color: string, message: string): Promise<string | null>;
  onMarker(description: string): void;
  onCostream(targetLogin: string): void;
  onCostreamEnd(): void;
  /** As `onAnnounce`. */
  onWhisper(recipientLogin: string, body: string): Promise<string | null>;
  onShoutout(targetArg: string): void;
  onVote(choiceIndex: number): void;
  /** Calls `onReasonLost` if the command has failed and the viewer may want to send its reason again. */
  onModeration(command: string, args: string, onReasonLost: () => void): void;
}

/** Help and usage texts for commands. */
export interface ChatCommandHelp {
  /** The help for one command, or for all. */
  explain(command: string | null): string;
  explainUsage(command: string, usage: string): string;
}

/** A snapshot of everything that sending depends on. */
export interface SendSituation {
  draft: string;
  canSend: boolean;
  connected: boolean;
  replyTarget: ReplyTarget | null;
  messageTray: MessageTrayBehaviour | null;
  cheering: ComposerCheer | null;
  facts: ChatSentFacts;
  viewer: { login?: string | null; displayName?: string | null };
  /** The emotes that the viewer can use. */
  emotesByToken?: ReadonlyMap<string, unknown>;
  track: AnalyticsClient['track'];
  commandActions: ChatCommandActions;
  commandHelp: ChatCommandHelp;

  clearDraft(): void;
  showHiddenChat?(): void;
  checkSendGate(request: GateRequest): boolean;
  send(text: string, reply?: ChatReplyDetails): SendAnswer;
  onRequireLogin?(): void;
  onSendWhileDisconnected?(): void;
  onBeforeSend?(): void;
  onEmotesSent?(text: string): void;
  onMessageTraySend?(text: string): void;
  onSent?(text: string, kind: SentKind): void;
  /** Called after sending, to reset the composer. `sent` is missing for a command and a message tray's text. */
  onDidSubmit?(sent?: SentKind): void;
  onDropped(text: string, reply: ReplyTarget | null): void;
}

/** Whether a draft can be sent. An empty one only where that is explicitly allowed. */
export const canSendDraft = (draft: string, emptyAllowed = false): boolean =>
  emptyAllowed || draft.trim() !== '';

const consistsOfEmotes = (draft: string, emotesByToken?: ReadonlyMap<string, unknown>): boolean =>
  draft
    .trim()
    .split(/\s+/)
    .every((word) => emotesByToken?.has(word));

const needsConnection = (parsed: ParsedChatCommand): boolean =>
  parsed.kind === 'send' || (parsed.kind === 'moderation' && ROOM_MODE_COMMANDS.has(parsed.command));

type Command = Exclude<ParsedChatCommand, { kind: 'send' }>;

/** Gives back a text that may have reached nobody, as with a dropped message. */
async function restoreFailed(notice: Promise<string | null>, now: SendSituation): Promise<void> {
  if ((await notice) !== null) now.onDropped(now.draft, null);
}

const runners: {
  [Kind in Command['kind']]: (command: Extract<Command, { kind: Kind }>, now: SendSituation) => void;
} = {
  color: ({ color }, { commandActions }) => commandActions.onColor(color),
  block: ({ username }, { commandActions }) => commandActions.onBlock(username),
  unblock: ({ username }, { commandActions }) => commandActions.onUnblock(username),
  user: ({ username }, { commandActions }) => commandActions.onUser(username),
  mods: (_, { commandActions }) => commandActions.onListMods(),
  vips: (_, { commandActions }) => commandActions.onListVips(),
  help: ({ command }, { commandActions, commandHelp }) =>
    commandActions.onNotice(commandHelp.explain(command)),
  invalid: ({ command, usage }, { commandActions, commandHelp }) =>
    commandActions.onNotice(commandHelp.explainUsage(command, usage)),
  announce: ({ color, message }, now) =>
    void restoreFailed(now.commandActions.onAnnounce(color, message), now),
  marker: ({ description }, { commandActions }) => commandActions.onMarker(description),
  costream: ({ targetLogin }, { commandActions }) => commandActions.onCostream(targetLogin),
  costreamend: (_, { commandActions }) => commandActions.onCostreamEnd(),
  whisper: ({ recipientLogin, body }, now) =>
    void restoreFailed(now.commandActions.onWhisper(recipientLogin, body), now),
  shoutout: ({ targetArg }, { commandActions }) => commandActions.onShoutout(targetArg),
  vote: ({ choiceIndex }, { commandActions }) => commandActions.onVote(choiceIndex),
  moderation: ({ command, args }, now) =>
    now.commandActions.onModeration(command, args, () => now.onDropped(now.draft, null)),
};

const runCommand = (command: Command, now: SendSituation) =>
  (runners[command.kind] as (command: Command, now: SendSituation) => void)(command, now);

/** Sends the cheer in a draft. Returns whether the draft was handled as a cheer. */
function sendTypedCheer(now: SendSituation, text: string, sendAction: SendAction): boolean {
  const { cheering, facts } = now;
  const cheer = cheering && validateCheer(text, cheering);
  if (!cheering || !cheer) return false;
  const { zibs } = cheer;
  const subsOnlyMode = facts.subOnlyMode;
  if (cheer.type === 'error') {
    if (!cheer.blocksSending) return false;
    cheering.trackClientCheerError({ zibs, cheermote: text, errorType: cheer.errorType, subsOnlyMode });
    return true;
  }
  cheering.sendCheer({
    content: text,
    cheermote: text,
    zibs,
    subsOnlyMode,
    // Keep the draft until the cheer succeeds: it can fail.
    onCheerSuccess() {
      now.track('chat', buildChatSentProps({ ...facts, sendAction }));
      trackMentions(now.track, text, facts, now.viewer);
      now.clearDraft();
      now.onDidSubmit?.('cheer');
      now.onSent?.(text, 'cheer');
    },
  });
  return true;
}

/** Sends a draft as a message, a cheer or a command, unless a gate blocks it. */
export function sendDraft(now: SendSituation, sendAction: SendAction = 'click'): void {
  const { draft, messageTray, facts, replyTarget, track } = now;
  if (!canSendDraft(draft, messageTray?.allowEmptyMessage)) return;
  if (!now.canSend) {
    now.onRequireLogin?.();
    return;
  }
  const parsed = parseChatCommand(draft);
  if (!now.connected && needsConnection(parsed) && !messageTray?.routesSend) {
    now.onSendWhileDisconnected?.();
    return;
  }
  now.onBeforeSend?.();
  now.showHiddenChat?.();
  const skipSubsOnly = messageTray?.bypassesSubsOnly ?? false;
  const hasOnlyEmotes = consistsOfEmotes(draft, now.emotesByToken);
  if (now.checkSendGate({ isCommand: isTypingCommand(draft), skipSubsOnly, hasOnlyEmotes })) return;
  now.onEmotesSent?.(draft);

  const finish = (sent?: SentKind) => {
    now.clearDraft();
    now.onDidSubmit?.(sent);
  };
  if (messageTray?.routesSend) {
    track('chat', buildChatSentProps({ ...facts, sendAction }));
    now.onMessageTraySend?.(draft);
    finish();
    return;
  }
  if (parsed.kind !== 'send') {
    track('chat', buildChatSentProps({ ...facts, sendAction }));
    recordCrashInteraction('chat_send');
    runCommand(parsed, now);
    if (parsed.kind !== 'invalid' || !parsed.preserveInput) finish();
    return;
  }
  const { text } = parsed;
  if (sendTypedCheer(now, text, sendAction)) return;
  recordCrashInteraction('chat_send');
  const answer = replyTarget ? now.send(text, toReplyDetails(replyTarget)) : now.send(text);
  if (!answer) return;
  track('chat', buildChatSentProps({ ...facts, sendAction }));
  trackMentions(track, text, facts, now.viewer);
  now.onSent?.(text, 'message');
  finish('message');
  void answer.then((dropReason) => {
    if (dropReason !== null) now.onDropped(text, replyTarget);
  });
}
