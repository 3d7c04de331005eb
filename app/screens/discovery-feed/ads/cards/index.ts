export { SlotCard } from './card';
export { HeadlinerAd, type HeadlinerAdProps } from './headliner';
