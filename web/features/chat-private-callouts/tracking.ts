/*
 * Turns callout data into the snake_case properties of four analytics events and hands them to
 * `pageTracking`. Impressions, clicks and actions share one set of identity properties, to which
 * each adds its own. Eligibility decisions list theirs separately, because most of their fields
 * are optional and they carry no login or event id.
 */
import { pageTracking } from '#web/platform';
import type {
  CalloutClickType,
  CalloutTrackingAction,
  CalloutTrackingType,
  CalloutUIContext,
} from './vocabulary';

export interface CalloutIdentity {
  channelID?: string;
  channelLogin?: string;
  calloutType: CalloutTrackingType;
  eventID?: string;
  /** An id for one showing of a card, the same in all its events. */
  privateCalloutSID: string;
  /**
   * Already in snake_case on the input side, unlike its neighbours. The card base class doesn't
   * set it, so its events carry `undefined` here.
   */
  moment_id?: string;
}

interface CalloutClick extends CalloutIdentity {
  clickType: CalloutClickType;
  uiContext: CalloutUIContext;
}

interface CalloutAction extends CalloutIdentity {
  action: CalloutTrackingAction;
  uiContext: CalloutUIContext;
  msgBody?: string;
  usedPrompt?: boolean;
}

/**
 * Stands apart from `CalloutIdentity` because only the decision and the callout type are required,
 * and even the `privateCalloutSID` may be absent.
 */
interface EligibilityDecision {
  decision: string;
  suppressionReason?: string;
  calloutType: CalloutTrackingType;
  calloutsInPeriod?: number;
  calloutsOnChannelInPeriod?: number;
  calloutsToday?: number;
  channelID?: string;
  hasZibsBalance?: boolean;
  periodCap?: number;
  privateCalloutSID?: string;
}

/**
 * Callers pass wider objects, but only these six fields are copied. A new field on an input type
 * therefore isn't sent until a property is added for it.
 */
const commonProperties = (callout: CalloutIdentity) => ({
  channel_id: callout.channelID,
  channel_login: callout.channelLogin,
  callout_type: callout.calloutType,
  event_id: callout.eventID,
  private_callout_sid: callout.privateCalloutSID,
  moment_id: callout.moment_id,
});

export function trackCalloutImpression(input: CalloutIdentity & { hasCTA: boolean }): void {
  pageTracking.__track_SSRMigrationFixme('private_callout_chat_impression', {
    ...commonProperties(input),
    has_cta: input.hasCTA,
  });
}

export function trackCalloutClick(input: CalloutClick): void {
  pageTracking.__track_SSRMigrationFixme('private_callout_chat_click', {
    ...commonProperties(input),
    click_type: input.clickType,
    ui_context: input.uiContext,
  });
}

export function trackCalloutAction(input: CalloutAction): void {
  pageTracking.track('private_callout_chat_action', {
    ...commonProperties(input),
    action: input.action,
    ui_context: input.uiContext,
    msg_body: input.msgBody,
    used_prompt: input.usedPrompt,
  });
}

/**
 * Values pass through without defaults, so a count of 0 stays distinct from one that wasn't
 * supplied.
 */
export function trackCalloutEligibilityDecision(input: EligibilityDecision): void {
  pageTracking.track('private_callout_eligibility_decision', {
    callout_decision: input.decision,
    callout_suppression_reason: input.suppressionReason,
    callout_type: input.calloutType,
    callouts_in_period: input.calloutsInPeriod,
    callouts_on_channel_in_period: input.calloutsOnChannelInPeriod,
    callouts_today: input.calloutsToday,
    channel_id: input.channelID,
    has_zibs_balance: input.hasZibsBalance,
    period_cap: input.periodCap,
    private_callout_sid: input.privateCalloutSID,
  });
}
