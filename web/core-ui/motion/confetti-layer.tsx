/*
 * Scatters a given number of coloured pieces across an absolutely positioned layer that clips them
 * at its edges. Position, dimensions, colour, speed and delay are drawn at random during
 * rendering, while the stylesheet supplies the movement. `memo` therefore keeps the picture stable
 * when a parent renders again with equal props.
 */
import './confetti-layer.css';
import { clsx } from 'clsx';
import { memo } from 'react';
import { randomInt, randomPick, times } from '#web/platform';
import { LayoutBox } from '../layout';

const DEFAULT_COLORS = [
  'rgba(247, 42, 107, 1)',
  'rgba(255, 113, 105, 1)',
  'rgba(253, 226, 132, 1)',
  'rgba(181, 138, 242, 1)',
];
/**
 * Each name completes a class such as `confetti-layer__confetti--slow`, so a new one needs its own
 * rule in the stylesheet.
 */
const SPEEDS = ['slow', 'medium', 'fast'];
const DELAYS_SECONDS = [0.011, 0.176, 0.321, 0.446, 0.849, 1.056, 1.229, 1.333, 1.379, 1.828];

export interface ConfettiLayerProps {
  confettiCount: number;
  infinite?: boolean;
  /** Keep the list's identity: a changed prop scatters all pieces again. */
  colors?: readonly string[];
}

/** Confetti that falls over the nearest positioned ancestor. */
export const ConfettiLayer = memo(function ConfettiLayer({
  confettiCount,
  infinite,
  colors = DEFAULT_COLORS,
}: ConfettiLayerProps) {
  // Width and height are drawn separately, so pieces need not be square.
  return (
    <LayoutBox
      className="confetti-layer"
      position="absolute"
      attachTop
      attachRight
      attachBottom
      attachLeft
      overflow="hidden"
      zIndex="default"
    >
      {times(confettiCount, (index) => (
        <div
          key={index}
          className={clsx(
            'confetti-layer__confetti',
            infinite && 'confetti-layer__confetti--infinite',
            `confetti-layer__confetti--${randomPick(SPEEDS)}`,
          )}
          style={{
            position: 'absolute',
            insetInlineStart: `${randomInt(95, 2)}%`,
            width: randomInt(10, 4),
            height: randomInt(10, 4),
            backgroundColor: randomPick(colors),
            animationDelay: `${randomPick(DELAYS_SECONDS)}s`,
          }}
        />
      ))}
    </LayoutBox>
  );
});
