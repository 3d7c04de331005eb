export { useZelvaneCelebration } from './celebration';
export { useZelvaneLevelUp, useZelvaneLevelUpConfetti } from './level-up';
export { useZelvanePhase } from './phase';
export { selectZelvanePanel, type ZelvanePanelKind } from './select-panel';
export { hasJustStarted, startingDwellMs, useZelvaneStarting } from './starting';
