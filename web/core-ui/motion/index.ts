export { ConfettiLayer } from './confetti-layer';
export {
  CoreTransition,
  type CoreTransitionProps,
  TransitionDuration,
  TransitionType,
} from './core-transition';
export { LoadingSpinner } from './loading-spinner';
export { PlaceholderComponent } from './placeholder';
export { PulseAnimation } from './pulse-animation';
export { TransitionGroup } from './transition-group';
export { TransitionGroupItem } from './transition-group-item';
export { useMountUntilExit } from './use-mount-until-exit';
