import { Button } from '#web/core-ui/buttons';
import { FormGroup, Input } from '#web/core-ui/forms';
import { formatMessage } from '#web/platform';
import { PageForm, PageIntro } from '../page-parts';
import type { Grant } from './request-token';
import { usePasswordLogin } from './use-password-login';

const OWNER = { _: 'PasswordForm' };

interface PasswordFormProps {
  onGranted(grant: Grant): void;
  onCancel?(): void;
}

export function PasswordForm({ onGranted, onCancel }: PasswordFormProps) {
  const form = usePasswordLogin(onGranted);
  return (
    <PageForm onSubmit={form.submit}>
      {form.needsLogin ? (
        <>
          <PageIntro title={formatMessage('Log in', OWNER)}>
            {formatMessage('Use your Vexora account to continue.', OWNER)}
          </PageIntro>
          <FormGroup label={formatMessage('Username', OWNER)}>
            <Input
              size="large"
              autoComplete="username"
              value={form.login}
              onChange={(event) => form.setLogin(event.target.value)}
            />
          </FormGroup>
        </>
      ) : (
        <PageIntro title={formatMessage('Confirm your password', OWNER)}>
          {formatMessage('This is a change to your account, so we need to be sure that it is you.', OWNER)}
        </PageIntro>
      )}
      <FormGroup
        label={formatMessage('Password', OWNER)}
        hint={form.error}
        status={form.error ? 'error' : undefined}
      >
        <Input
          type="password"
          size="large"
          autoComplete="current-password"
          value={form.password}
          onChange={(event) => form.setPassword(event.target.value)}
        />
      </FormGroup>
      <Button
        type="submit"
        size="large"
        fullWidth
        disabled={!form.canSubmit}
        state={form.isPending ? 'loading' : 'default'}
      >
        {formatMessage('Continue', OWNER)}
      </Button>
      {onCancel && (
        <Button variant="text" size="large" fullWidth onClick={onCancel}>
          {formatMessage('Cancel', OWNER)}
        </Button>
      )}
    </PageForm>
  );
}
