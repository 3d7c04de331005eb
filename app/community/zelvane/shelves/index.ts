export { ZelvaneShelves } from './shelves';
