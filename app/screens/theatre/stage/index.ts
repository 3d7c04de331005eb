export { useClassicStagePresentation } from './classic-stage';
export { PlayerSpine } from './player-spine';
