export { ModViewWidgets } from './mod-view-widgets';
