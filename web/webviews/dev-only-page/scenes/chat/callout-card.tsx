import { Callout } from '#web/core-ui/notices';
import {
  CalloutClickType,
  CalloutTrackingAction,
  CalloutTrackingType,
  CalloutUIContext,
  ChatPrivateCallout,
  ChatPrivateCalloutActions,
  type ChatPrivateCalloutProps,
  type PrivateCalloutEntry,
  PrivateCalloutEventType,
} from '#web/features/chat-private-callouts';

interface CalloutCardProps extends ChatPrivateCalloutProps {
  entry: PrivateCalloutEntry;
  onPin?(): void;
  onClose(): void;
}

/** A card that only names its entry's type. Key it by the entry, so that each one gets its impression. */
export class CalloutCard extends ChatPrivateCallout<CalloutCardProps> {
  private readonly isResub = this.props.entry.event.type === PrivateCalloutEventType.ShareResub;
  protected readonly trackingType = this.isResub
    ? CalloutTrackingType.Resub
    : CalloutTrackingType.EmoteLevelingChest;
  protected readonly eventID = this.props.entry.key;

  private readonly act = () => {
    this.trackCTAClick(this.isResub ? CalloutClickType.Share : CalloutClickType.ViewCollection);
    this.props.onClose();
  };

  private readonly pin = () => {
    this.trackAction(CalloutTrackingAction.Pin, CalloutUIContext.PrivateCallout);
    this.props.onPin?.();
  };

  private readonly dismiss = () => {
    this.trackDismiss();
    this.props.onClose();
  };

  override render() {
    const { entry, onPin } = this.props;
    return (
      <Callout
        message={entry.event.type}
        closeButton={{ 'aria-label': this.closeString, onClick: this.dismiss }}
        actions={
          <ChatPrivateCalloutActions
            primaryButton={{ children: this.isResub ? 'Share' : 'View', onClick: this.act }}
            secondaryButton={onPin && { children: 'Pin', variant: 'secondary', onClick: this.pin }}
          />
        }
      />
    );
  }
}
