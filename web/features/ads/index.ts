export { AdTransparency } from './transparency';
