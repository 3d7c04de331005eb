import { useEffect } from 'react';
import { useTrack, type ViewerId } from '#app/platform';

const RTJ_IMPRESSION_EVENT = 'stagemate_client_guest_request_user_impressions';
export const RTJ_ACTION_EVENT = 'stagemate_client_guest_request_actions';
const MAX_LEDGER_KEYS = 32;

export const RtjRequestLocation = { ChatBanner: 'chat_banner', StreamNameplate: 'stream_nameplate' } as const;
export type RtjRequestLocation = (typeof RtjRequestLocation)[keyof typeof RtjRequestLocation];

export const RtjRequestAction = {
  RequestClick: 'request_click',
  RequestPhoneVerify: 'request_phone_verify',
  RequestSuccess: 'request_success',
  CancelRequest: 'cancel_request',
  AcceptRequestInvite: 'accept_request_invite',
} as const;
export type RtjRequestAction = (typeof RtjRequestAction)[keyof typeof RtjRequestAction];

export const RtjRequestActionDetails = {
  PhoneVerified: 'phone_verified',
  NonPhoneVerified: 'non_phone_verified',
} as const;
export type RtjRequestActionDetails = (typeof RtjRequestActionDetails)[keyof typeof RtjRequestActionDetails];

const RtjImpressionStep = {
  RequestsImpressionMobile: 'requests_impression_mobile',
  RequestsOn: 'requests_on',
  Requested: 'requested',
  Join: 'join',
  RequestsEnded: 'requests_ended',
} as const;
type RtjImpressionStep = (typeof RtjImpressionStep)[keyof typeof RtjImpressionStep];

export type CallInState = 'hidden' | 'request' | 'requested' | 'join' | 'disabled';

const STEPS: Partial<Record<CallInState, RtjImpressionStep>> = {
  request: RtjImpressionStep.RequestsOn,
  requested: RtjImpressionStep.Requested,
  join: RtjImpressionStep.Join,
  disabled: RtjImpressionStep.RequestsEnded,
};

const callInStateToImpressionStep = (state: CallInState) => STEPS[state];

const toNumericId = (value: string): number => (Number.isFinite(Number(value)) ? Number(value) : 0);

const buildRtjImpressionProps = (impression: {
  step: RtjImpressionStep;
  state: CallInState;
  channelID: string;
  broadcastID: string;
}) => ({
  step: impression.step,
  is_eligible: impression.state === 'request',
  request_queue_id: impression.channelID,
  is_drop_in: false,
  channel_id: impression.channelID,
  broadcast_id: toNumericId(impression.broadcastID),
});

export const buildRtjActionProps = (input: {
  action: RtjRequestAction;
  location: RtjRequestLocation;
  channelID: string;
  actionDetails?: RtjRequestActionDetails;
}) => ({
  action: input.action,
  ...(input.actionDetails && { action_details: input.actionDetails }),
  request_queue_id: '',
  location: input.location,
  is_drop_in: false,
  channel_id: input.channelID,
});

interface RtjImpressionDedupeEntry {
  mountFired: boolean;
  lastStep: RtjImpressionStep | null;
}

/** What has been reported in this run of the app, by channel and viewer; the least recently used first. */
const ledger = new Map<string, RtjImpressionDedupeEntry>();

function entryOf(key: string): RtjImpressionDedupeEntry {
  const entry = ledger.get(key) ?? { mountFired: false, lastStep: null };
  ledger.delete(key);
  const [oldest] = ledger.keys();
  if (oldest !== undefined && ledger.size >= MAX_LEDGER_KEYS) ledger.delete(oldest);
  ledger.set(key, entry);
  return entry;
}

function claimRtjMountImpression(key: string): boolean {
  const entry = entryOf(key);
  if (entry.mountFired) return false;
  entry.mountFired = true;
  return true;
}

function claimRtjTransitionImpression(key: string, step: RtjImpressionStep): boolean {
  const entry = entryOf(key);
  if (entry.lastStep === step) return false;
  entry.lastStep = step;
  return true;
}

interface CallInImpression {
  state: CallInState;
  channelID: string;
  broadcastID: string | undefined;
  currentUserID: ViewerId;
}

/** Reports a call-in control's first showing and each change of its state, once for all controls of a channel. */
export function useCallInImpressions({
  state,
  channelID,
  broadcastID,
  currentUserID,
}: CallInImpression): void {
  const track = useTrack();
  useEffect(() => {
    const step = callInStateToImpressionStep(state);
    if (!step || !currentUserID || !broadcastID) return;
    const key = `${channelID}#${currentUserID}`;
    const report = (step: RtjImpressionStep) =>
      track(RTJ_IMPRESSION_EVENT, buildRtjImpressionProps({ step, state, channelID, broadcastID }));
    if (claimRtjMountImpression(key)) report(RtjImpressionStep.RequestsImpressionMobile);
    if (claimRtjTransitionImpression(key, step)) report(step);
  }, [track, state, channelID, broadcastID, currentUserID]);
}
