import { Button } from '#web/core-ui/buttons';
import { SourceIconLock, SourceIconWarning } from '#web/core-ui/icons';
import { formatMessage, isInNativeApp, promptSignIn } from '#web/platform';
import { PageMessage } from './page-message';

const OWNER = { _: 'PageParts' };

/** Replaces a page that needs a signed-in viewer. Inside the app it has no button: the app signs viewers in. */
export const PageSignIn = ({ title, origin }: { title: string; origin: string }) => (
  <PageMessage icon={SourceIconLock} title={title}>
    {!isInNativeApp() && (
      <Button size="large" onClick={() => promptSignIn(origin)}>
        {formatMessage('Log in', OWNER)}
      </Button>
    )}
  </PageMessage>
);

/** The message in place of a page that has failed. */
export const PageFailure = ({ title, onRetry }: { title: string; onRetry(): void }) => (
  <PageMessage icon={SourceIconWarning} title={title}>
    <Button size="large" onClick={onRetry}>
      {formatMessage('Try again', OWNER)}
    </Button>
  </PageMessage>
);
