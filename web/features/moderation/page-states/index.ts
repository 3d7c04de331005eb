export { AccessDenied, LoadFailed, NotFound, SignInRequired } from './dead-ends';
export { showFailure } from './show-failure';
