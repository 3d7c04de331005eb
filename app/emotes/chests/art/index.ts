export { ChestArt } from './chest-art';
