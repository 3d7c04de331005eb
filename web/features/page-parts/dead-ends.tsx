import { Button, type ButtonProps } from '#web/core-ui/buttons';
import { SourceIconLock, SourceIconWarning } from '#web/core-ui/icons';
import { formatMessage, isInNativeApp, promptSignIn } from '#web/platform';
import { PageMessage } from './page-message';

const OWNER = { _: 'PageParts' };

/** Opens the sign-in page, which returns here. Renders nothing inside the app, which signs viewers in itself. */
export const SignInButton = ({ origin, ...button }: { origin: string } & ButtonProps) =>
  isInNativeApp() ? null : (
    <Button size="large" {...button} onClick={() => promptSignIn(origin)}>
      {formatMessage('Log in', OWNER)}
    </Button>
  );

/** Replaces a page that needs a signed-in viewer. */
export const PageSignIn = ({ title, origin }: { title: string; origin: string }) => (
  <PageMessage icon={SourceIconLock} title={title}>
    <SignInButton origin={origin} />
  </PageMessage>
);

export const RetryButton = (button: ButtonProps) => (
  <Button {...button}>{formatMessage('Try again', OWNER)}</Button>
);

/** The message in place of a page that has failed. */
export const PageFailure = ({ title, onRetry }: { title: string; onRetry(): void }) => (
  <PageMessage icon={SourceIconWarning} title={title}>
    <RetryButton size="large" onClick={onRetry} />
  </PageMessage>
);
