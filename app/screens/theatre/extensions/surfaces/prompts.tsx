import { useIntl } from 'react-intl';
import { CoreText, SheetOverlay } from '#app/components';
import { noop } from '#app/platform';
import { type ExtensionZibsRequest, type FollowPrompt, zibsKeyOf } from '../bridge';
import { messages } from './messages';
import { PromptCard } from './prompt-card';

interface ModalProps<Request> {
  request: Request;
  onCancel?: () => void;
  testID: string;
}

function ExtensionZibsModal({
  request,
  onConfirm,
  onBuyZibs,
  ...card
}: ModalProps<ExtensionZibsRequest> & { onConfirm?: () => void; onBuyZibs?: () => void }) {
  const { formatMessage } = useIntl();
  const { zibsRequired: price, zibsBalance: balance, extensionName: extension } = request;
  const missing = balance === undefined ? 0 : price - balance;
  const offersStore = missing > 0 && onBuyZibs !== undefined;
  return (
    <PromptCard
      {...card}
      title={formatMessage(extension ? messages.zibsTitleFor : messages.zibsTitle, { extension })}
      confirmLabel={formatMessage(offersStore ? messages.zibsBuy : messages.zibsConfirm, { price })}
      onConfirm={missing > 0 ? onBuyZibs : onConfirm}
    >
      {/* The extension's own words, which must not push the balance out of sight. */}
      <CoreText numberOfLines={3}>{request.extensionItemLabel ?? request.sku}</CoreText>
      {balance !== undefined && (
        <CoreText color="alt-2">{formatMessage(messages.zibsBalance, { balance })}</CoreText>
      )}
      {missing > 0 && <CoreText color="error">{formatMessage(messages.zibsShort, { missing })}</CoreText>}
    </PromptCard>
  );
}

function ExtensionFollowModal({
  request: { channel },
  onFollow,
  ...card
}: ModalProps<FollowPrompt> & { onFollow?: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <PromptCard
      {...card}
      title={formatMessage(messages.followTitle, { channel })}
      confirmLabel={formatMessage(messages.follow)}
      onConfirm={onFollow}
    >
      <CoreText color="alt-2">{formatMessage(messages.followBody)}</CoreText>
    </PromptCard>
  );
}

interface CorvaleExtensionsPromptsProps {
  zibsRequest?: ExtensionZibsRequest;
  onZibsConfirm?: () => void;
  onZibsCancel?: () => void;
  onBuyZibs?: () => void;
  followRequest?: FollowPrompt;
  onFollowConfirm?: () => void;
  onFollowCancel?: () => void;
  testID: string;
}

/** The overlays in which an extension asks to spend Zibs and to follow a channel. */
export function CorvaleExtensionsPrompts(props: CorvaleExtensionsPromptsProps) {
  const { zibsRequest, onZibsCancel = noop, followRequest, onFollowCancel = noop, testID } = props;
  return (
    <>
      <SheetOverlay visible={Boolean(zibsRequest)} onDismiss={onZibsCancel} testID={`${testID}-zibs-overlay`}>
        {zibsRequest && (
          <ExtensionZibsModal
            key={zibsKeyOf(zibsRequest)}
            request={zibsRequest}
            onConfirm={props.onZibsConfirm}
            onCancel={onZibsCancel}
            onBuyZibs={props.onBuyZibs}
            testID={`${testID}-zibs`}
          />
        )}
      </SheetOverlay>
      <SheetOverlay
        visible={Boolean(followRequest)}
        onDismiss={onFollowCancel}
        testID={`${testID}-follow-overlay`}
      >
        {followRequest && (
          <ExtensionFollowModal
            key={followRequest.channel}
            request={followRequest}
            onFollow={props.onFollowConfirm}
            onCancel={onFollowCancel}
            testID={`${testID}-follow`}
          />
        )}
      </SheetOverlay>
    </>
  );
}

export function ExtensionIdentityPrompt({
  extensionName: extension,
  onConfirm,
  onCancel,
  testID,
}: {
  extensionName: string;
  onConfirm(): void;
  onCancel(): void;
  testID: string;
}) {
  const { formatMessage } = useIntl();
  return (
    <SheetOverlay visible onDismiss={onCancel} testID={`${testID}-overlay`}>
      <PromptCard
        title={formatMessage(messages.identityTitle, { extension })}
        confirmLabel={formatMessage(messages.link)}
        onConfirm={onConfirm}
        onCancel={onCancel}
        testID={testID}
      >
        <CoreText color="alt-2">{formatMessage(messages.identityBody)}</CoreText>
      </PromptCard>
    </SheetOverlay>
  );
}
