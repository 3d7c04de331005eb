export { RecapsCurationScreen } from './screen/recaps-curation-screen';
