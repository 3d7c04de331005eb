export { PageFailure, PageSignIn, RetryButton, SignInButton } from './dead-ends';
export { FailureNotice } from './failure-notice';
export { PageColumn, PageForm, PageIntro, SIDE_PADDING } from './page-column';
export { PageLoading, PageMessage } from './page-message';
export { QuestionModal } from './question-modal';
export { UserLine } from './user-line';
