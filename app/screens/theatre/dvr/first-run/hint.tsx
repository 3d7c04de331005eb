import { DvrFtueCard } from './hint-card';
import { type DvrFtueInput, useDvrFtue } from './use-dvr-ftue';

/** Tells the viewer, once, that live streams can be rewound. */
export function DvrFtueHint(input: DvrFtueInput) {
  const { visible, onDismiss } = useDvrFtue(input);
  return visible && <DvrFtueCard onDismiss={onDismiss} />;
}
