import { Button } from '#web/core-ui/buttons';
import { SourceIconBan, SourceIconNotificationSuccess } from '#web/core-ui/icons';
import { TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { useState } from 'react';
import { PageMessage } from '../page-parts';
import type { ReportTarget } from './operations';
import { useBlockUser } from './use-block-user';

const OWNER = { _: 'ReportSent' };

export function ReportSent({ target }: { target: ReportTarget }) {
  const [isBlocked, setIsBlocked] = useState(false);
  const { block } = useBlockUser(target.id, () => setIsBlocked(true));
  const { name } = target;
  return (
    <PageMessage
      icon={SourceIconNotificationSuccess}
      title={formatMessage('Thanks for telling us', OWNER)}
      text={formatMessage('Our safety team will look into it.', OWNER)}
    >
      <TextElement color="alt-2" fontSize="font-size-6">
        {isBlocked
          ? formatMessage("You won't see messages from {name} any more.", { name }, OWNER)
          : formatMessage("Don't want to see messages from {name}?", { name }, OWNER)}
      </TextElement>
      {!isBlocked && (
        <Button size="large" variant="secondary" icon={SourceIconBan} onClick={block}>
          {formatMessage('Block {name}', { name }, OWNER)}
        </Button>
      )}
    </PageMessage>
  );
}
