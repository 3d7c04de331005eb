import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { FormGroup, Input } from '#web/core-ui/forms';
import { HiddenText } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { FailureNotice } from '../../page-parts';
import styles from './auth.module.css';
import { type AuthTab, useAuthContext } from './context';
import { type AuthScreen, AuthTarget, trackAuthClick } from './tracking';

const OWNER = { _: 'PasswordField' };

interface PasswordFieldProps {
  value: string;
  autoComplete: 'current-password' | 'new-password';
  error?: string;
  /** Stands under the field while nothing is wrong. */
  note?: ReactNode;
  onChange(value: string): void;
}

/** A password input with a reveal button and a caps-lock warning. */
export function PasswordField({ value, autoComplete, error, note, onChange }: PasswordFieldProps) {
  const { isCapsLocked } = useAuthContext();
  const [isRevealed, setIsRevealed] = useState(false);
  // Also after an error: caps lock is the likeliest reason for one.
  const hint = [error, isCapsLocked && formatMessage('Caps lock is on.', OWNER)].filter(Boolean).join(' ');
  return (
    <FormGroup
      label={formatMessage('Password', OWNER)}
      hint={hint || note}
      hintLines={1}
      status={error ? 'error' : undefined}
    >
      <div className={styles.passwordField}>
        <Input
          type={isRevealed ? 'text' : 'password'}
          size="large"
          spellCheck={false}
          autoComplete={autoComplete}
          value={value}
          onChange={(event) => onChange(event.target.value)}
        />
        <div className={styles.reveal}>
          <Button variant="text" onClick={() => setIsRevealed(!isRevealed)}>
            <span aria-hidden>
              {isRevealed ? formatMessage('Hide', OWNER) : formatMessage('Show', OWNER)}
            </span>
            <HiddenText>
              {isRevealed ? formatMessage('Hide password', OWNER) : formatMessage('Show password', OWNER)}
            </HiddenText>
          </Button>
        </div>
      </div>
    </FormGroup>
  );
}

/** Always enabled: a press on an incomplete form says what is missing. */
export function SubmitButton({ children }: { children: ReactNode }) {
  const { isSubmitInTransit } = useAuthContext();
  return (
    <Button type="submit" size="large" fullWidth state={isSubmitInTransit ? 'loading' : 'default'}>
      {children}
    </Button>
  );
}

/** Why the last try has failed. It scrolls itself into view: on a small phone it can appear below the screen's edge. */
export function SubmitFailure({ text }: { text: string }) {
  const notice = useRef<HTMLDivElement>(null);
  useEffect(() => void notice.current?.scrollIntoView?.({ block: 'nearest' }), []);
  return (
    <div ref={notice} className={styles.failure}>
      <FailureNotice text={text} />
    </div>
  );
}

/** Leads from the login screen to the sign-up screen, or back. */
export function SwitchFlowButton({
  from,
  to,
  children,
}: {
  from: AuthScreen;
  to: AuthTab;
  children: ReactNode;
}) {
  const { isSubmitInTransit, updateContext } = useAuthContext();
  function switchFlow(): void {
    trackAuthClick(AuthTarget.SwitchFlow, from);
    updateContext({ flow: to, tab: to, socialAuth: {} });
  }
  return (
    <Button variant="text" size="large" fullWidth disabled={isSubmitInTransit} onClick={switchFlow}>
      {children}
    </Button>
  );
}
