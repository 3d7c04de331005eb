export { CreateClipWindow } from './create-clip-window';
