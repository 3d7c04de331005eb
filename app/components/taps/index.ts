export { useTapOrDoubleTap } from './use-tap-or-double-tap';
