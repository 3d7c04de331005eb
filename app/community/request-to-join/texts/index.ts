export { headerTitle, requestsCount } from './titles';
