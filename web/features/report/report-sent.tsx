import { useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { SourceIconBan, SourceIconNotificationSuccess } from '#web/core-ui/icons';
import { TextElement } from '#web/core-ui/layout';
import { loadOnDemand } from '#web/core-ui/on-demand';
import { formatMessage, showModal, usePageStore } from '#web/platform';
import { PageMessage } from '../page-parts';
import type { ReportTarget } from './operations';

const OWNER = { _: 'ReportSent' };

const BlockDialog = loadOnDemand(() => import('./block-dialog'), 'BlockDialog');

/** Thanks, and an offer to block the reported user. */
export function ReportSent({ target, onAskToBlock }: { target: ReportTarget; onAskToBlock?(): void }) {
  const [isBlocked, setIsBlocked] = useState(false);
  const { name } = target;
  const isSignedIn = usePageStore((state) => state.currentUser !== null);
  const thanks = {
    icon: SourceIconNotificationSuccess,
    title: formatMessage('Thanks for telling us', OWNER),
    text: formatMessage('Our safety team will look into it.', OWNER),
  };
  if (!isSignedIn) return <PageMessage {...thanks} />;

  function askToBlock() {
    onAskToBlock?.();
    showModal(BlockDialog, { target, onBlocked: () => setIsBlocked(true) });
  }
  return (
    <PageMessage {...thanks}>
      <TextElement color="alt-2" fontSize="font-size-6">
        {isBlocked
          ? formatMessage("You won't see messages from {name} any more.", { name }, OWNER)
          : formatMessage("Don't want to see messages from {name}?", { name }, OWNER)}
      </TextElement>
      {!isBlocked && (
        <Button size="large" variant="secondary" icon={SourceIconBan} onClick={askToBlock}>
          {formatMessage('Block {name}', { name }, OWNER)}
        </Button>
      )}
      <BlockDialog.Preload priority="now" />
    </PageMessage>
  );
}
