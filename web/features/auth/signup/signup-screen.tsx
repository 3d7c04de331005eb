import { FormGroup, Input } from '#web/core-ui/forms';
import { formatMessage } from '#web/platform';
import {
  AuthLayout,
  type AuthScreenProps,
  AuthTab,
  PasswordField,
  SocialSignIn,
  SubmitButton,
  SubmitFailure,
  SwitchFlowButton,
} from '../core';
import { SignupAgeVerification } from './age-verification/signup-age-verification';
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
    <FormGroup
      label={label}
      hint={errorOf(field)}
      hintLines={1}
      status={errorOf(field) ? 'error' : undefined}
    >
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
    <AuthLayout
      title={formatMessage('Join Vexora', OWNER)}
      text={
        needsPassword
          ? formatMessage('An account lets you chat and follow channels.', OWNER)
          : formatMessage('Pick a username to finish signing up.', OWNER)
      }
      onSubmit={form.submit}
      alternatives={
        <>
          {needsPassword && <SocialSignIn {...props} submission={submission} />}
          <SwitchFlowButton from="signup" to={AuthTab.Login}>
            {formatMessage('Have an account? Log in', OWNER)}
          </SwitchFlowButton>
        </>
      }
    >
      {renderField('username', formatMessage('Username', OWNER))}
      {needsPassword && (
        <PasswordField
          autoComplete="new-password"
          value={fields.password}
          error={errorOf('password')}
          note={<PasswordStrength password={fields.password} />}
          onChange={(value) => form.setField('password', value)}
        />
      )}
      {renderField('email', formatMessage('Email', OWNER))}
      <SubmitButton>{formatMessage('Sign up', OWNER)}</SubmitButton>
      {submission.failure && <SubmitFailure text={submission.failure} />}
    </AuthLayout>
  );
}
