export { ZibsHeader } from './header';
export { ZibsTrayContainer } from './tray-container';
