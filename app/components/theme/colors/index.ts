// The theme's plain colour values. This entry loads no react-native, so the web pages can import it.
export { roleColors } from '../color-roles';
export { amber, blue, green, ink, orchid, red } from '../palette';
