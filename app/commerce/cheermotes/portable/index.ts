/** What the web pages share with the app. Nothing here may load react-native. */
export { buildCheermoteImageUrl, type CheermoteImage } from '../images';
