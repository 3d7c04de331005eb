/*
 * Renders one keyed child of an animated group inside a `CoreTransition` and reports its element,
 * exit and transition end to the group under the item's id. A shown item wears the group's move
 * styles, and a leaving one its exit styles, so the group controls positions without touching the
 * child.
 */
import { type CSSProperties, type ReactNode, useCallback } from 'react';
import { CoreTransition, type CoreTransitionProps } from './core-transition';

export interface TransitionGroupItemProps {
  id: string;
  child: ReactNode;
  transition: Pick<CoreTransitionProps, 'show' | 'type' | 'duration' | 'transitionInitialMount'>;
  /** Puts the item where it stood before a move. */
  moveStyles?: CSSProperties;
  prepareForTransform?: boolean;
  exitStyles?: CSSProperties;
  refDelegate?: (element: HTMLDivElement | null, id: string) => void;
  onExitComplete?: (id: string) => void;
  onTransformEnd?: (id: string) => void;
}

/**
 * Lifts a leaving item out of the flow, so its neighbours can close up at once instead of waiting
 * for its exit.
 */
const OUT_OF_FLOW: CSSProperties = { position: 'absolute' };

export function TransitionGroupItem({
  id,
  child,
  transition: { type = 'scale-over', ...transition },
  moveStyles,
  prepareForTransform,
  exitStyles = OUT_OF_FLOW,
  refDelegate,
  onExitComplete,
  onTransformEnd,
}: TransitionGroupItemProps) {
  // Memoized because React treats a new ref function as a new ref: it would call the old one with
  // null and the new one with the element on every render.
  const ref = useCallback((element: HTMLDivElement | null) => refDelegate?.(element, id), [refDelegate, id]);
  const style: CSSProperties = {
    ...(transition.show ? moveStyles : exitStyles),
    // The jump back to the old place must not be animated, only the glide from there.
    transitionProperty: moveStyles || prepareForTransform ? 'opacity' : 'transform, opacity',
  };
  return (
    <CoreTransition
      key={id}
      {...transition}
      type={type}
      onExitComplete={() => onExitComplete?.(id)}
      applyToChild
    >
      <div key={id} ref={ref} style={style} onTransitionEnd={() => onTransformEnd?.(id)}>
        {child}
      </div>
    </CoreTransition>
  );
}
