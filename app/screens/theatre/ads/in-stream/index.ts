export { InStreamAdServices } from './services';
export { WelcomeBanner } from './welcome-banner';
