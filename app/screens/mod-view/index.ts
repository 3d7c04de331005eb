export { ModViewScreen } from './screen';
