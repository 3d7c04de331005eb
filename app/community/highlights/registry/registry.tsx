import { type IntlShape, useIntl } from 'react-intl';
import { CoreText } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { buildRegistry, type Registry } from '../../kernel';
import { HighlightCard } from '../card';
import type { HighlightItem } from '../store';
import type {
  AnyHighlightRegistration,
  HighlightFlag,
  HighlightRegistration,
  HighlightRendererProps,
} from './types';

type Renderer = HighlightRegistration['renderer'];

export type LocalizedHighlightRegistration = Omit<HighlightRegistration, 'label'> & { label: string };
export type HighlightRegistry = Registry<LocalizedHighlightRegistration>;

export const buildHighlightRegistry = buildRegistry;

export const resolveHighlightFlag = <Payload,>(
  flag: HighlightFlag<Payload> | undefined,
  highlight: HighlightItem<Payload>,
): boolean => (typeof flag === 'function' ? flag(highlight) : Boolean(flag));

/** Stands in for a card that has thrown. Without it, a card that brings its own chrome couldn't be dismissed. */
function FailedCard({
  label,
  card,
}: Pick<HighlightRegistration, 'label'> & { card: HighlightRendererProps }) {
  const header = <CoreText bold>{useIntl().formatMessage(label)}</CoreText>;
  return <HighlightCard bare {...card} expandable={false} header={header} />;
}

/**
 * The renderers in their error boundaries. They outlive the registry, so that a new locale doesn't remount the cards.
 */
const boundedRenderers = new WeakMap<Renderer, Renderer>();

function boundedRenderer({ type, label, renderer: Card }: HighlightRegistration): Renderer {
  const known = boundedRenderers.get(Card);
  if (known) return known;
  const Bounded: Renderer = (props) => (
    <ErrorBoundary
      name={`Highlight:${type}`}
      level="error"
      fallback={<FailedCard label={label} card={props} />}
    >
      <Card {...props} />
    </ErrorBoundary>
  );
  Object.assign(Bounded, { displayName: `HighlightBoundary(${type})`, preload: Card.preload });
  boundedRenderers.set(Card, Bounded);
  return Bounded;
}

/** The registry with formatted labels, and each renderer inside an error boundary of its own. */
export const buildLocalizedHighlightRegistry = (
  registrations: readonly AnyHighlightRegistration[],
  intl: Pick<IntlShape, 'formatMessage'>,
): HighlightRegistry =>
  buildHighlightRegistry(
    // Lookups go by the event's type, so each registration only meets its own payload.
    (registrations as readonly HighlightRegistration[]).map((registration) => ({
      ...registration,
      label: intl.formatMessage(registration.label),
      renderer: boundedRenderer(registration),
    })),
  );
