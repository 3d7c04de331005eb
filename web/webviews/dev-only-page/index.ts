export { DevOnlyPage as default } from './dev-only-page';
