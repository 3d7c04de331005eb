/*
 * Gives callout cards their analytics. A subclass supplies the callout type and event id, and the
 * class reports an impression on mount and offers protected methods for dismissals, other actions
 * and clicks. All these events take their identifying fields from one method, so they can be
 * joined by `privateCalloutSID`.
 */
import { Component } from 'react';
import { getUniqueID } from '#app/platform';
import { formatMessage } from '#web/platform';
import {
  type CalloutIdentity,
  trackCalloutAction,
  trackCalloutClick,
  trackCalloutImpression,
} from './tracking';
import {
  type CalloutClickType,
  CalloutTrackingAction,
  type CalloutTrackingType,
  CalloutUIContext,
} from './vocabulary';

export interface ChatPrivateCalloutProps {
  currentUserID?: string;
  currentUserLogin?: string;
  channelID: string;
  channelLogin: string;
}

/** The base of every callout card. A card with its own `componentDidMount` must call this one for the impression. */
export abstract class ChatPrivateCallout<Props extends ChatPrivateCalloutProps> extends Component<Props> {
  protected abstract readonly trackingType: CalloutTrackingType;
  protected abstract readonly eventID: string;
  protected readonly closeString = formatMessage('Close', { _: 'ChatPrivateCallout' });
  /**
   * Made once per instance: it survives re-renders, and a card that is mounted anew gets another.
   */
  protected readonly privateCalloutSID = getUniqueID();
  /**
   * Read only on mount, so a subclass without a button must set it to false before then.
   */
  protected hasCTA = true;

  override componentDidMount(): void {
    trackCalloutImpression({ ...this.identity(), hasCTA: this.hasCTA });
  }

  protected trackDismiss(): void {
    this.trackAction(CalloutTrackingAction.Dismiss, CalloutUIContext.PrivateCallout);
  }

  protected trackAction(
    action: CalloutTrackingAction,
    uiContext: CalloutUIContext,
    msgBody?: string,
    usedPrompt?: boolean,
  ): void {
    trackCalloutAction({ ...this.identity(), action, uiContext, msgBody, usedPrompt });
  }

  protected trackCTAClick(clickType: CalloutClickType): void {
    trackCalloutClick({ ...this.identity(), clickType, uiContext: CalloutUIContext.PrivateCallout });
  }

  /**
   * Reads the props at the time of the event, so a changed channel shows up under the same
   * `privateCalloutSID`.
   */
  private identity(): CalloutIdentity {
    const { channelID, channelLogin } = this.props;
    const { trackingType: calloutType, eventID, privateCalloutSID } = this;
    return { channelID, channelLogin, calloutType, eventID, privateCalloutSID };
  }
}
