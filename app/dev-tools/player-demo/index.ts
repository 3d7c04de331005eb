export { PlayerDemoScreen } from './player-demo-screen';
