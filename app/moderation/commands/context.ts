import type { ApolloClient } from '@apollo/client';
import { isFailure, type PlatformServices, type SaveOutcome, type ViewerId } from '#app/platform';
import { buildChannelModerationProps, buildShieldActivateProps } from '../modes';
import {
  buildClientChatModerationProps,
  buildClientLowTrustUserActionProps,
  deriveModeratorType,
  type Formatter,
  LowTrustActionSource,
  type LowTrustTreatment,
  lowTrustActionFromTreatment,
  ModerationActionSource,
} from '../operations';

type NoticeSink = (text: string) => void;

/** What came of a request that never rejects, but keeps the `error` that it failed with. */
type Outcome = { isDone: true } | { isDone: false; notice: string | null; error?: unknown };

export interface ModerationContextOptions {
  intl: Formatter;
  /** The services for analytics and error reports. Without them nothing is tracked or reported. */
  platform: PlatformServices | null;
  graphqlClient: ApolloClient;
  channelID: string;
  channelLogin: string;
  currentUserID?: ViewerId;
  currentUserLogin?: string | null;
  isCurrentUserModerator: boolean;
  isCurrentUserEditor: boolean;
  /** Whether chat shows a line for each moderator action, the viewer's own included. */
  isModeratorActionFeedLive?(): boolean;
  /** Sends a raw command on the chat connection. */
  send(text: string): void;
  onError?: NoticeSink;
  onInfo?: NoticeSink;
  onSuccess?: NoticeSink;
  onShieldSuccess?(isActive: boolean): void;
  /** Called if the command has failed and its reason reached nobody. */
  onReasonLost?(): void;
}

const RUN_MUTATION_LABEL = 'useChatModerationCommands.runMutation';

function createTracking(options: ModerationContextOptions) {
  const { platform, channelID, channelLogin, currentUserID, currentUserLogin } = options;
  const roles = { isEditor: options.isCurrentUserEditor, isModerator: options.isCurrentUserModerator };
  const moderatorType = deriveModeratorType(channelID, currentUserID, roles);
  const channel = { channelID, channelLogin, moderatorType };
  const actor = { channelID, isOwner: moderatorType === 'broadcaster' };
  const analytics = currentUserID ? platform?.analytics : undefined;
  return {
    trackChatModeration(
      actionType: string,
      targetUserID: string,
      targetLogin: string,
      durationSeconds?: number,
    ) {
      const action = { actionType, targetUserID, targetLogin, durationSeconds };
      analytics?.track(
        'client_chat_moderation',
        buildClientChatModerationProps({ ...channel, ...action, source: ModerationActionSource.ChatCommand }),
      );
    },
    trackChannelModeration(action: string, args?: string) {
      if (!channelID || moderatorType === 'none') return;
      analytics?.track(
        'client_channel_moderation',
        buildChannelModerationProps(actor, 'chat_command', action, args),
      );
    },
    trackShieldActivate(isActive: boolean) {
      analytics?.track(
        'client_shield_mode_activate',
        buildShieldActivateProps(actor, 'chat_command', isActive),
      );
    },
    trackLowTrustAction(treatment: LowTrustTreatment, targetUserID: string, targetLogin: string) {
      analytics?.track(
        'client_low_trust_user_actions',
        buildClientLowTrustUserActionProps({
          ...channel,
          action: lowTrustActionFromTreatment(treatment),
          source: LowTrustActionSource.Chat,
          requesterUserID: currentUserID ?? '',
          requesterLogin: currentUserLogin ?? '',
          targetUserID,
          targetLogin,
        }),
      );
    },
  };
}

/** Everything that a moderation command needs: the client, the notice sinks and analytics. Holds no state. */
export function createModerationContext(options: ModerationContextOptions) {
  const { intl, graphqlClient, channelID, currentUserLogin, send, onShieldSuccess } = options;
  const { platform, onError, onInfo, onSuccess, onReasonLost, isModeratorActionFeedLive } = options;
  const reportError = (error: unknown, where = 'useChatModerationCommands') =>
    platform?.errorReporter.report(error, { level: 'error', extra: { where } });
  return {
    intl,
    graphqlClient,
    channelID,
    currentUserLogin,
    send,
    onShieldSuccess,
    reportError,
    surfaceError: (text: string) => onError?.(text),
    surfaceInfo: (text: string) => onInfo?.(text),
    surfaceSuccess: (text: string) => onSuccess?.(text),
    /** Shows that an action succeeded, unless the moderator-action feed already shows that. */
    surfaceFeedEchoedSuccess(text: string) {
      if (!isModeratorActionFeedLive?.()) onSuccess?.(text);
    },
    /** Gives a typed reason back after a failure, unless another moderator's ban has made it needless. */
    giveBackReason(reason: string | undefined, outcome: SaveOutcome<unknown>) {
      if (reason && isFailure(outcome) && outcome.code !== 'TARGET_ALREADY_BANNED') onReasonLost?.();
    },
    /** Hands a successful change to `onDone`, and shows why another one failed. A failed request is also reported. */
    runChange<Change extends Outcome>(
      change: Promise<Change>,
      onDone: (outcome: Extract<Change, { isDone: true }>) => void,
    ): void {
      change
        .then((outcome: Outcome) => {
          if (outcome.isDone) return onDone(outcome as Extract<Change, { isDone: true }>);
          if ('error' in outcome) reportError(outcome.error, RUN_MUTATION_LABEL);
          if (outcome.notice !== null) onError?.(outcome.notice);
        })
        .catch((error) => reportError(error, RUN_MUTATION_LABEL));
    },
    ...createTracking(options),
  };
}

export type ModerationContext = ReturnType<typeof createModerationContext>;
