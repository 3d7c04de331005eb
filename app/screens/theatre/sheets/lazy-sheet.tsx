import type { ComponentType } from 'react';
import { lazyComponent, useOpenedOnce } from '#app/components';
import { type TheatreState, useTheatreSelector } from '#app/theatre-session';

/** A sheet that loads when its flag in the theatre store first turns on, and stays mounted from then on. */
export function lazySheet(
  selectIsOpen: (state: TheatreState) => boolean,
  load: () => Promise<ComponentType>,
): ComponentType {
  const Sheet = lazyComponent(load);
  return function LazySheet() {
    return useOpenedOnce(useTheatreSelector(selectIsOpen)) && <Sheet />;
  };
}
