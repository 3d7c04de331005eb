import { useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { SourceIconBan, SourceIconNotificationSuccess } from '#web/core-ui/icons';
import { TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { FailureNotice, PageMessage } from '../page-parts';
import type { ReportTarget } from './operations';
import { useBlockUser } from './use-block-user';

const OWNER = { _: 'ReportSent' };

/** Thanks, and an offer to block the reported user. */
export function ReportSent({ target }: { target: ReportTarget }) {
  const [isBlocked, setIsBlocked] = useState(false);
  const { block, isBlocking, hasFailed } = useBlockUser(target.id, () => setIsBlocked(true));
  const { name } = target;
  return (
    <PageMessage
      icon={SourceIconNotificationSuccess}
      title={formatMessage('Thanks for telling us', OWNER)}
      text={formatMessage('Our safety team will look into it.', OWNER)}
    >
      <TextElement role="status" color="alt-2" fontSize="font-size-6">
        {isBlocked
          ? formatMessage("You blocked {name}. You won't see their messages any more.", { name }, OWNER)
          : formatMessage("Don't want to see messages from {name}?", { name }, OWNER)}
      </TextElement>
      {!isBlocked && (
        <Button
          size="large"
          variant="secondary"
          icon={SourceIconBan}
          state={isBlocking ? 'loading' : 'default'}
          onClick={block}
        >
          {formatMessage('Block {name}', { name }, OWNER)}
        </Button>
      )}
      {hasFailed && (
        <FailureNotice
          text={formatMessage('{name} could not be blocked. Please try again.', { name }, OWNER)}
        />
      )}
    </PageMessage>
  );
}
