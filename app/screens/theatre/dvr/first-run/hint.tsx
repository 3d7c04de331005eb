import { lazyComponent } from '#app/components';
import { type DvrFtueInput, useDvrFtue } from './use-dvr-ftue';

const DvrFtueCard = lazyComponent(async () => (await import('./hint-card')).DvrFtueCard);

/** Tells the viewer, once, that live streams can be rewound. */
export function DvrFtueHint(input: DvrFtueInput) {
  const { visible, onDismiss } = useDvrFtue(input);
  return visible && <DvrFtueCard onDismiss={onDismiss} />;
}
