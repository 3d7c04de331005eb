export { ConfettiOverlay, type ConfettiOverlayProps, DEFAULT_CONFETTI_COLORS } from './confetti-overlay';
