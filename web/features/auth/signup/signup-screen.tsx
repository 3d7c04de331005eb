import { FormGroup, Input } from '#web/core-ui/forms';
import { formatMessage } from '#web/platform';
import { FailureNotice, PageForm, PageIntro } from '../../page-parts';
import {
  type AuthScreenProps,
  AuthTab,
  PasswordField,
  SocialSignIn,
  SubmitButton,
  SwitchFlowButton,
} from '../core';
import { SignupAgeVerification } from './age-verification';
import { PasswordStrength } from './password-strength';
import { useSignup } from './use-signup';

const OWNER = { _: 'SignupRoot' };

export default function SignupRoot(props: AuthScreenProps) {
  const form = useSignup(props);
  const { submission, fields, errorOf, needsPassword } = form;
  if (form.isAgeStep) {
    return (
      <SignupAgeVerification
        presentationMedium="mobile_web"
        onBack={form.leaveAgeStep}
        onVerificationPassed={form.onAgeVerified}
      />
    );
  }

  const renderField = (field: 'username' | 'email', label: string) => (
    <FormGroup label={label} hint={errorOf(field)} status={errorOf(field) ? 'error' : undefined}>
      <Input
        type={field === 'email' ? 'email' : 'text'}
        size="large"
        autoComplete={field}
        value={fields[field]}
        onChange={(event) => form.setField(field, event.target.value)}
        onBlur={() => form.leaveField(field)}
      />
    </FormGroup>
  );

  return (
    <PageForm onSubmit={form.submit}>
      <PageIntro title={formatMessage('Join Vexora', OWNER)}>
        {needsPassword
          ? formatMessage('An account lets you chat and follow channels.', OWNER)
          : formatMessage('Pick a username to finish signing up.', OWNER)}
      </PageIntro>
      {renderField('username', formatMessage('Username', OWNER))}
      {needsPassword && (
        <div>
          <PasswordField
            autoComplete="new-password"
            value={fields.password}
            error={errorOf('password')}
            onChange={(value) => form.setField('password', value)}
          />
          <PasswordStrength password={fields.password} />
        </div>
      )}
      {renderField('email', formatMessage('Email', OWNER))}
      {submission.failure && <FailureNotice text={submission.failure} />}
      <SubmitButton>{formatMessage('Sign up', OWNER)}</SubmitButton>
      {needsPassword && <SocialSignIn {...props} submission={submission} />}
      <SwitchFlowButton from="signup" to={AuthTab.Login}>
        {formatMessage('Have an account? Log in', OWNER)}
      </SwitchFlowButton>
    </PageForm>
  );
}
