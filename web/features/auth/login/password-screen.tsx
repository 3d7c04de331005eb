import type { ReactNode } from 'react';
import { sanitizeOtp } from '#app/portal/phone/model';
import { Button } from '#web/core-ui/buttons';
import { FormGroup, Input } from '#web/core-ui/forms';
import { BackArrowIcon, SourceIconLock } from '#web/core-ui/icons';
import { formatMessage, usePageStore } from '#web/platform';
import {
  AuthLayout,
  AuthTab,
  PasswordField,
  SocialSignIn,
  SubmitButton,
  SubmitFailure,
  SwitchFlowButton,
  useAuthContext,
} from '../core';
import styles from './login.module.css';
import { type LoginForm, type LoginProps, useLogin } from './use-login';

const OWNER = { _: 'Login' };

/** Logs a viewer in, or has a signed-in viewer confirm the password. */
export default function Login(props: LoginProps) {
  const form = useLogin(props);
  const { submission, fields, errors, setField } = form;
  if (form.needsCode) return <CodeStep form={form} />;
  const passwordStep = (
    <>
      <PasswordField
        autoComplete="current-password"
        value={fields.password}
        error={errors.password}
        onChange={(value) => setField('password', value)}
      />
      <SubmitButton>{formatMessage('Continue', OWNER)}</SubmitButton>
      {submission.failure && <SubmitFailure text={submission.failure} />}
    </>
  );
  if (props.passwordVerification) return <VerificationStep form={form}>{passwordStep}</VerificationStep>;
  return (
    <AuthLayout
      title={formatMessage('Log in', OWNER)}
      text={formatMessage('Use your Vexora account to continue.', OWNER)}
      onSubmit={form.submit}
      alternatives={
        <>
          <SocialSignIn {...props} submission={submission} />
          <SwitchFlowButton from="login" to={AuthTab.Signup}>
            {formatMessage('New here? Sign up', OWNER)}
          </SwitchFlowButton>
        </>
      }
    >
      <FormGroup
        label={formatMessage('Username', OWNER)}
        hint={errors.login}
        hintLines={1}
        status={errors.login ? 'error' : undefined}
      >
        <Input
          size="large"
          autoComplete="username"
          value={fields.login}
          onChange={(event) => setField('login', event.target.value)}
        />
      </FormGroup>
      {passwordStep}
    </AuthLayout>
  );
}

function VerificationStep({ form, children }: { form: LoginForm; children: ReactNode }) {
  const login = usePageStore((state) => state.currentUser?.login);
  return (
    <AuthLayout
      picture={
        <div className={styles.mobilePadlock}>
          <SourceIconLock size={40} aria-hidden />
        </div>
      }
      title={formatMessage('Confirm your password', OWNER)}
      text={formatMessage('This is a change to your account, so we need to be sure that it is you.', OWNER)}
      onSubmit={form.submit}
    >
      {login && (
        <div className={styles.accountCard}>{formatMessage('Logged in as {login}', { login }, OWNER)}</div>
      )}
      {children}
    </AuthLayout>
  );
}

function CodeStep({ form }: { form: LoginForm }) {
  const { useResponsiveUI, isSubmitInTransit } = useAuthContext();
  const { submission, fields, errors } = form;
  const resentHint =
    form.wasCodeSentAgain && !fields.code && formatMessage('A new code is on its way.', OWNER);
  const back = { variant: 'text', disabled: isSubmitInTransit, onClick: form.leaveCodeStep } as const;
  return (
    <AuthLayout
      picture={
        useResponsiveUI ? (
          <div className={styles.responsiveBackButtonContainer}>
            <Button {...back} icon={BackArrowIcon} aria-label={formatMessage('Back', OWNER)} />
          </div>
        ) : undefined
      }
      title={formatMessage('Enter the code', OWNER)}
      text={formatMessage('We sent six digits to your email address.', OWNER)}
      onSubmit={form.submit}
      alternatives={
        <>
          <Button
            variant="text"
            size="large"
            fullWidth
            disabled={isSubmitInTransit}
            onClick={form.sendNewCode}
          >
            {formatMessage('Send a new code', OWNER)}
          </Button>
          <Button {...back} size="large" fullWidth>
            {formatMessage('Use another account', OWNER)}
          </Button>
        </>
      }
    >
      <FormGroup
        label={formatMessage('Code', OWNER)}
        hint={errors.code ?? resentHint}
        hintLines={1}
        status={errors.code ? 'error' : undefined}
      >
        <Input
          size="large"
          inputMode="numeric"
          autoComplete="one-time-code"
          autoFocus
          value={fields.code}
          onChange={(event) => form.setField('code', sanitizeOtp(event.target.value))}
        />
      </FormGroup>
      <SubmitButton>{formatMessage('Continue', OWNER)}</SubmitButton>
      {submission.failure && <SubmitFailure text={submission.failure} />}
    </AuthLayout>
  );
}
