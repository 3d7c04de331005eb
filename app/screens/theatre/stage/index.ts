export { useClassicStagePresentation } from './classic-stage';
export { useCorvaleStage } from './corvale-stage';
export { PlayerSpine } from './player-spine';
