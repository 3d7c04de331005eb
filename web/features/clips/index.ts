export { ClipFlow } from './clip-flow';
export { readClipSubject } from './subject';
