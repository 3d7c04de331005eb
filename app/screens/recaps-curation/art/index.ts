export { ClipPicture } from './clip-picture';
export { RecapFan } from './recap-fan';
