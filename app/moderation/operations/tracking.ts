import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { graphql } from '#app/graphql';
import { type AnalyticsProperties, useTrack } from '#app/platform';
import type { LowTrustTreatment } from './low-trust';

/** Looks up what analytics needs beyond ids: logins, and the viewer's role. */
export const CHAT_LOGIN_MODERATION_TRACKING_QUERY = graphql(`
  query ChatLoginModerationTracking($channelID: ID!, $targetUserID: ID!) {
    target: user(id: $targetUserID) {
      id
      login
    }
    channel: user(id: $channelID) {
      id
      login
      self {
        isModerator
        isEditor
      }
    }
    currentUser {
      id
      login
      roles {
        isStaff
      }
    }
  }
`);

/** Where a moderator acted. */
export const ModerationActionSource = {
  ModerationCard: 'moderation_card',
  ChatCommand: 'chat_command',
  VodederCaughtMessage: 'vodeder_caught_message',
  VodederBaselineCaughtMessage: 'vodeder_baseline_caught_message',
} as const;
export type ModerationActionSource = (typeof ModerationActionSource)[keyof typeof ModerationActionSource];

export const LowTrustActionSource = { Chat: 'chat' } as const;
export type LowTrustActionSource = (typeof LowTrustActionSource)[keyof typeof LowTrustActionSource];

type Id = string | null | undefined;
type ModeratorType = 'broadcaster' | 'editor' | 'moderator' | 'none';

const isOwner = (channelID: Id, viewerID: Id) => Boolean(channelID) && channelID === viewerID;

export function deriveModeratorType(
  channelID: Id,
  viewerID: Id,
  { isEditor, isModerator }: { isEditor?: boolean | null; isModerator?: boolean | null },
): ModeratorType {
  if (isOwner(channelID, viewerID)) return 'broadcaster';
  if (isModerator) return 'moderator';
  return isEditor ? 'editor' : 'none';
}

/** The `user_type` reported for a decision on a held message. */
export const moderationUserType = (channelID: Id, viewerID: Id): 'broadcaster' | 'moderator' =>
  isOwner(channelID, viewerID) ? 'broadcaster' : 'moderator';

interface ActionFacts {
  channelID: string;
  channelLogin: string;
  targetUserID: string;
  targetLogin: string;
  moderatorType: ModeratorType;
}

export const buildClientChatModerationProps = (
  facts: ActionFacts & { actionType: string; source: ModerationActionSource; durationSeconds?: number },
): AnalyticsProperties => ({
  action: facts.actionType,
  ui_context: facts.source,
  channel: facts.channelLogin,
  channel_id: facts.channelID,
  target_login: facts.targetLogin,
  target_user_id: facts.targetUserID,
  moderator_type: facts.moderatorType,
  ...(facts.durationSeconds !== undefined && { duration_seconds: facts.durationSeconds }),
});

export const buildClientLowTrustUserActionProps = (
  facts: ActionFacts & {
    action: string;
    source: LowTrustActionSource;
    requesterUserID: string;
    requesterLogin: string;
  },
): AnalyticsProperties => ({
  action: facts.action,
  ui_context: facts.source,
  channel: facts.channelLogin,
  channel_id: facts.channelID,
  requester_id: facts.requesterUserID,
  requester_login: facts.requesterLogin,
  target_login: facts.targetLogin,
  target_user_id: facts.targetUserID,
  moderator_type: facts.moderatorType,
});

const LOW_TRUST_ACTIONS = { ACTIVE_MONITORING: 'monitor', RESTRICTED: 'restrict', NONE: 'remove' } as const;
export const lowTrustActionFromTreatment = (treatment: LowTrustTreatment): string =>
  LOW_TRUST_ACTIONS[treatment];

export interface ModerationRecord {
  channelID: string;
  targetUserID: string;
}

/** Tracks a moderator's action. Fire and forget; values that can't be looked up are omitted. */
export function useModerationTracking() {
  const client = useApolloClient();
  const track = useTrack();
  const factsOf = useCallback(
    async ({ channelID, targetUserID }: ModerationRecord) => {
      const query = CHAT_LOGIN_MODERATION_TRACKING_QUERY;
      const variables = { channelID, targetUserID };
      const { data } = await client
        .query({ query, variables, errorPolicy: 'all' })
        .catch(() => ({ data: null }));
      const requester = data?.currentUser;
      return {
        channelID,
        targetUserID,
        channelLogin: data?.channel?.login ?? '',
        targetLogin: data?.target?.login ?? '',
        requesterUserID: requester?.id ?? '',
        requesterLogin: requester?.login ?? '',
        moderatorType: deriveModeratorType(channelID, requester?.id, data?.channel?.self ?? {}),
      };
    },
    [client],
  );
  const trackModeration = useCallback(
    async (
      action: ModerationRecord & {
        actionType: string;
        source: ModerationActionSource;
        durationSeconds?: number;
      },
    ) => {
      const properties = buildClientChatModerationProps({ ...action, ...(await factsOf(action)) });
      track('client_chat_moderation', properties);
    },
    [track, factsOf],
  );
  const trackLowTrust = useCallback(
    async (action: ModerationRecord & { treatment: LowTrustTreatment; source: LowTrustActionSource }) => {
      const name = lowTrustActionFromTreatment(action.treatment);
      const facts = { ...(await factsOf(action)), source: action.source, action: name };
      track('client_low_trust_user_actions', buildClientLowTrustUserActionProps(facts));
    },
    [track, factsOf],
  );
  return { trackModeration, trackLowTrust };
}
