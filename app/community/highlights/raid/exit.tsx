import { useState } from 'react';
import { clock } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { type HighlightItem, useHighlightStack } from '../store';
import { useRaidCreatorActions, useRaidParticipation } from './actions';
import { CancelButton, ParticipationButton } from './buttons';
import type { RaidHighlightPayload } from './model';

interface RaidExitProps {
  highlight: HighlightItem<RaidHighlightPayload>;
}

/** The way out of a raid whose card is folded to one line. */
export function RaidExit({ highlight }: RaidExitProps) {
  const { raidID, creatorID } = highlight.event.payload;
  const Exit = useChannel().viewer.id === creatorID ? CreatorExit : ViewerExit;
  return <Exit key={raidID} highlight={highlight} />;
}

const ViewerExit = ({ highlight }: RaidExitProps) => (
  <ParticipationButton {...useRaidParticipation(highlight.event.payload)} />
);

function CreatorExit({ highlight }: RaidExitProps) {
  const { id, startedAt, event } = highlight;
  const stack = useHighlightStack();
  const [seenAtMs] = useState(() => startedAt ?? clock().now());
  const { isBusy, cancel } = useRaidCreatorActions(event.payload, seenAtMs);
  if (event.payload.isGoing) return null;
  return <CancelButton isBusy={isBusy} cancel={cancel} onCancelled={() => stack.dismissHighlight(id)} />;
}
