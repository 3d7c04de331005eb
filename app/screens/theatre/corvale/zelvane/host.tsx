import {
  CommunityHighlightEventType,
  type HighlightItem,
  useHighlightSelector,
} from '#app/community/highlights';
import type { ZelvanePayload } from '#app/community/kernel';
import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';

const Card = lazyComponent(async () => (await import('./card')).CorvaleZelvaneCard);

const isVisibleZelvaneHighlight = (item: HighlightItem): item is HighlightItem<ZelvanePayload> =>
  item.event.type === CommunityHighlightEventType.Zelvane && !item.hidden;

/** Shows the highlight stack's first Zelvane as a card in the chat band. */
export function CorvaleZelvaneHost() {
  const highlight = useHighlightSelector(({ highlights }) => highlights.find(isVisibleZelvaneHighlight));
  if (!highlight) return null;
  return (
    <ErrorBoundary key={highlight.id} name="CorvaleZelvane">
      <Card highlight={highlight} />
    </ErrorBoundary>
  );
}
