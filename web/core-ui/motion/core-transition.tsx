import {
  type CSSProperties,
  cloneElement,
  isValidElement,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react';
import { type Theme, useTheme, type ValueOf } from '../theme';

export const TransitionType = {
  Fade: 'fade',
  ScaleOver: 'scale-over',
  SlideOverTop: 'slide-over-top',
  SlideOverBottom: 'slide-over-bottom',
} as const;
export type TransitionType = ValueOf<typeof TransitionType>;

export const TransitionDuration = { Short: 'short', Medium: 'medium', Long: 'long' } as const;
export type TransitionDuration = ValueOf<typeof TransitionDuration>;

/** Where the content comes from and goes to. */
const HIDDEN_TRANSFORMS: Record<TransitionType, string | undefined> = {
  fade: undefined,
  'scale-over': 'scale(0.92)',
  'slide-over-top': 'translateY(-1.6rem)',
  'slide-over-bottom': 'translateY(1.6rem)',
};

export interface CoreTransitionProps {
  show: boolean;
  type?: TransitionType;
  /** How long the transition takes, in milliseconds or by name. */
  duration?: number | TransitionDuration;
  delay?: number | TransitionDuration;
  /** Also runs the entering transition when mounted with `show` already true. */
  transitionInitialMount?: boolean;
  /** Styles the one child element instead of a wrapper. The child's own style wins. */
  applyToChild?: boolean;
  onEnterComplete?: () => void;
  onExitComplete?: () => void;
  children?: ReactNode;
}

/** "starting" is the one commit in the hidden style that a CSS transition needs to start from. */
type Phase = 'starting' | 'entering' | 'shown' | 'exiting' | 'hidden';

const toMilliseconds = (theme: Theme, time: number | TransitionDuration) =>
  typeof time === 'number' ? time : theme.numericToken(`timing-${time}`);

/** Fades its content in and out. Hidden content stays mounted and keeps its space: see `useMountUntilExit`. */
export function CoreTransition({
  show,
  type = 'fade',
  duration = 'medium',
  delay = 0,
  transitionInitialMount,
  applyToChild,
  onEnterComplete,
  onExitComplete,
  children,
}: CoreTransitionProps) {
  const theme = useTheme();
  const durationMs = toMilliseconds(theme, duration);
  const delayMs = toMilliseconds(theme, delay);

  const [phase, setPhase] = useState<Phase>(show && !transitionInitialMount ? 'shown' : 'hidden');
  if (show && phase === 'hidden') setPhase('starting');
  else if (show && phase === 'exiting') setPhase('entering');
  else if (!show && phase !== 'exiting' && phase !== 'hidden') setPhase('exiting');

  useLayoutEffect(() => {
    if (phase !== 'starting') return;
    // Measuring makes the browser apply the hidden style before it is replaced.
    document.body.getBoundingClientRect();
    setPhase('entering');
  }, [phase]);

  const complete = useEffectEvent(() => {
    setPhase(show ? 'shown' : 'hidden');
    (show ? onEnterComplete : onExitComplete)?.();
  });

  // A timer, since `transitionend` never fires for an element that is not displayed or whose style did not change.
  useEffect(() => {
    if (phase !== 'entering' && phase !== 'exiting') return;
    const timer = setTimeout(() => complete(), delayMs + durationMs);
    return () => clearTimeout(timer);
  }, [phase, delayMs, durationMs]);

  const style: CSSProperties = {
    transitionProperty: 'transform, opacity',
    transitionDuration: `${durationMs}ms`,
    transitionDelay: `${delayMs}ms`,
    transitionTimingFunction: 'ease',
    ...(phase !== 'entering' && phase !== 'shown' && { opacity: 0, transform: HIDDEN_TRANSFORMS[type] }),
    ...(phase === 'hidden' && { visibility: 'hidden' }),
  };
  if (applyToChild && isValidElement<{ style?: CSSProperties }>(children)) {
    return cloneElement(children, { style: { ...style, ...children.props.style } });
  }
  return <div style={style}>{children}</div>;
}
