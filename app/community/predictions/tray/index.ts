export { TrayPredictionsSection } from './tray-predictions-section';
