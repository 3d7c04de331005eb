import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Button, CoreText, defineMessages } from '#app/components';
import { type Ban, type BanSheetView, useBannedCoverMessage } from '../ban';
import type { ActiveStrike } from '../gate';
import { banViewLabels } from '../unban-messages';
import { buttonLabels } from './copy';
import { QuoteBox, ReportButton, SheetColumn, SheetMessage } from './parts';

const messages = defineMessages({
  warning: {
    id: 'ChatStrike.warning',
    defaultMessage: 'A moderator of {channel} has warned you. Acknowledge the warning to chat again.',
  },
  reason: { id: 'ChatStrike.reason', defaultMessage: 'Reason' },
  rules: { id: 'ChatStrike.rules', defaultMessage: 'Chat rules cited' },
  acknowledge: { id: 'ChatStrike.acknowledge', defaultMessage: 'Acknowledge' },
  openChannel: { id: 'ChatStrike.openChannel', defaultMessage: 'Go to {channel}' },
});

function Reason({ strike: { reason } }: { strike: ActiveStrike }) {
  const { formatMessage } = useIntl();
  if (!reason) return null;
  return (
    <QuoteBox label={formatMessage(messages.reason)}>
      <CoreText>{reason}</CoreText>
    </QuoteBox>
  );
}

interface WarningContentProps {
  strike: ActiveStrike;
  channelName: string;
  onAcknowledge(): Promise<void>;
  onReport(): void;
}

export function WarningContent({ strike, channelName, onAcknowledge, onReport }: WarningContentProps) {
  const { formatMessage } = useIntl();
  const [isPending, setPending] = useState(false);
  function acknowledge(): void {
    setPending(true);
    void onAcknowledge().finally(() => setPending(false));
  }
  return (
    <SheetColumn testID="chat-warning-sheet">
      <SheetMessage>
        {formatMessage(messages.warning, { channel: strike.channelName ?? channelName })}
      </SheetMessage>
      <Reason strike={strike} />
      {strike.chatRulesCited.length > 0 && (
        <QuoteBox label={formatMessage(messages.rules)}>
          {strike.chatRulesCited.map((rule) => (
            <CoreText key={rule}>{`• ${rule}`}</CoreText>
          ))}
        </QuoteBox>
      )}
      <ReportButton onPress={onReport} testID="chat-warning-sheet-report" />
      <Button fullWidth disabled={isPending} onPress={acknowledge} testID="chat-warning-sheet-cta">
        {formatMessage(messages.acknowledge)}
      </Button>
    </SheetColumn>
  );
}

interface BanInfoProps {
  strike: ActiveStrike;
  ban: Ban;
  onShowView(view: BanSheetView): void;
  /** Opens the other channel of the shared chat that gave the ban, where the viewer can appeal. */
  onOpenChannel?(): void;
  onReport(): void;
  onClose(): void;
}

export function BanInfo({ strike, ban, onShowView, onOpenChannel, onReport, onClose }: BanInfoProps) {
  const { formatMessage } = useIntl();
  const message = useBannedCoverMessage(ban);

  function nextStep() {
    if (onOpenChannel)
      return {
        label: formatMessage(messages.openChannel, { channel: strike.channelName }),
        take: onOpenChannel,
      };
    const view = ban.ctaSheetView;
    const isOffered = view === 'modNote' || ban.canRequestUnban;
    return isOffered
      ? { label: formatMessage(banViewLabels[view]), take: () => onShowView(view) }
      : { label: formatMessage(buttonLabels.gotit), take: onClose };
  }
  const { label, take } = nextStep();
  return (
    <SheetColumn testID="chat-ban-sheet">
      <SheetMessage>{message}</SheetMessage>
      <Reason strike={strike} />
      <ReportButton onPress={onReport} testID="chat-ban-sheet-report" />
      <Button fullWidth onPress={take} testID="chat-ban-sheet-cta">
        {label}
      </Button>
    </SheetColumn>
  );
}
