import type { IntlShape } from 'react-intl';
import { ErrorBoundary } from '#app/telemetry';
import { buildRegistry, type Registry } from '../../kernel';
import type { HighlightItem } from '../store';
import type { AnyHighlightRegistration, HighlightFlag, HighlightRegistration } from './types';

type Renderer = HighlightRegistration['renderer'];

export type LocalizedHighlightRegistration = Omit<HighlightRegistration, 'label'> & { label: string };
export type HighlightRegistry = Registry<LocalizedHighlightRegistration>;

export const buildHighlightRegistry = buildRegistry;

export const resolveHighlightFlag = (flag: HighlightFlag | undefined, highlight: HighlightItem): boolean =>
  typeof flag === 'function' ? flag(highlight) : Boolean(flag);

/** Kept across rebuilds of the registry, so that a new locale doesn't remount the cards. */
const boundedRenderers = new WeakMap<Renderer, Renderer>();

function boundedRenderer({ type, renderer: Card }: HighlightRegistration): Renderer {
  const known = boundedRenderers.get(Card);
  if (known) return known;
  const Bounded: Renderer = (props) => (
    <ErrorBoundary name={`Highlight:${type}`} level="error">
      <Card {...props} />
    </ErrorBoundary>
  );
  boundedRenderers.set(Card, Object.assign(Bounded, { displayName: `HighlightBoundary(${type})` }));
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
