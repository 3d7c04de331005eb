export { ZELVANE_PANELS, type ZelvanePanelProps } from './panels';
