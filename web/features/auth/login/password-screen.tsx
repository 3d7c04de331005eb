import { OTP_LENGTH, sanitizeOtp } from '#app/portal/phone/model';
import { Button } from '#web/core-ui/buttons';
import { FormGroup, Input } from '#web/core-ui/forms';
import { BackArrowIcon, SourceIconLock } from '#web/core-ui/icons';
import { formatMessage, usePageStore } from '#web/platform';
import { FailureNotice, PageForm, PageIntro } from '../../page-parts';
import {
  AuthTab,
  PasswordField,
  SocialSignIn,
  SubmitButton,
  SwitchFlowButton,
  useAuthContext,
} from '../core';
import styles from './login.module.css';
import { type LoginForm, type LoginProps, useLogin } from './use-login';

const OWNER = { _: 'Login' };

/** Logs a viewer in, or has a signed-in viewer confirm the password. */
export default function Login(props: LoginProps) {
  const form = useLogin(props);
  const { submission, fields, errors } = form;
  const { passwordVerification } = props;
  if (form.needsCode) return <CodeStep form={form} />;
  return (
    <PageForm onSubmit={form.submit}>
      {passwordVerification ? <VerificationIntro /> : <UsernameStep form={form} />}
      <PasswordField
        autoComplete="current-password"
        value={fields.password}
        error={errors.password}
        onChange={(value) => form.setField('password', value)}
      />
      {submission.failure && <FailureNotice text={submission.failure} />}
      <SubmitButton disabled={!fields.password || !(passwordVerification || fields.login.trim())}>
        {formatMessage('Continue', OWNER)}
      </SubmitButton>
      {!passwordVerification && (
        <>
          <SocialSignIn {...props} submission={submission} />
          <SwitchFlowButton from="login" to={AuthTab.Signup}>
            {formatMessage('New here? Sign up', OWNER)}
          </SwitchFlowButton>
        </>
      )}
    </PageForm>
  );
}

function UsernameStep({ form: { fields, errors, setField } }: { form: LoginForm }) {
  return (
    <>
      <PageIntro title={formatMessage('Log in', OWNER)}>
        {formatMessage('Use your Vexora account to continue.', OWNER)}
      </PageIntro>
      <FormGroup
        label={formatMessage('Username', OWNER)}
        hint={errors.login}
        status={errors.login ? 'error' : undefined}
      >
        <Input
          size="large"
          autoComplete="username"
          value={fields.login}
          onChange={(event) => setField('login', event.target.value)}
        />
      </FormGroup>
    </>
  );
}

function VerificationIntro() {
  const login = usePageStore((state) => state.currentUser?.login);
  return (
    <>
      <div className={styles.mobilePadlock}>
        <SourceIconLock size={40} aria-hidden />
      </div>
      <PageIntro title={formatMessage('Confirm your password', OWNER)}>
        {formatMessage('This is a change to your account, so we need to be sure that it is you.', OWNER)}
      </PageIntro>
      {login && (
        <div className={styles.accountCard}>{formatMessage('Logged in as {login}', { login }, OWNER)}</div>
      )}
    </>
  );
}

function CodeStep({ form }: { form: LoginForm }) {
  const { useResponsiveUI, isSubmitInTransit } = useAuthContext();
  const { submission, fields, errors } = form;
  const back = { variant: 'text', disabled: isSubmitInTransit, onClick: form.leaveCodeStep } as const;
  return (
    <PageForm onSubmit={form.submit}>
      {useResponsiveUI && (
        <div className={styles.responsiveBackButtonContainer}>
          <Button {...back} icon={BackArrowIcon} aria-label={formatMessage('Back', OWNER)} />
        </div>
      )}
      <PageIntro title={formatMessage('Enter the code', OWNER)}>
        {formatMessage('We sent six digits to your email address.', OWNER)}
      </PageIntro>
      <FormGroup
        label={formatMessage('Code', OWNER)}
        hint={errors.code}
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
      {submission.failure && <FailureNotice text={submission.failure} />}
      <SubmitButton disabled={fields.code.length < OTP_LENGTH}>
        {formatMessage('Continue', OWNER)}
      </SubmitButton>
      <Button {...back} size="large" fullWidth>
        {formatMessage('Use another account', OWNER)}
      </Button>
    </PageForm>
  );
}
