export { useAdTransparency } from './use-transparency';
