import type { ReactNode } from 'react';
import { LOGO_FLAME, LOGO_GOGGLES, LOGO_WORDMARK } from '#app/components/icons/paths';
import { PageForm, PageIntro } from '../../page-parts';
import styles from './auth.module.css';

/** The mascot beside the service's name. */
function Logo() {
  return (
    <svg role="img" aria-label="Vexora" viewBox="0 0 100 28" className={styles.logo}>
      {/* The goggles are a hole in the flame. */}
      <path fillRule="evenodd" fill="var(--color-accent)" d={LOGO_FLAME + LOGO_GOGGLES} />
      <path fillRule="evenodd" fill="currentColor" d={LOGO_WORDMARK} transform="translate(32 7)" />
    </svg>
  );
}

interface AuthHeadingProps {
  title: string;
  /** A sentence under the title. */
  text: string;
  /** A picture in place of the logo. */
  picture?: ReactNode;
}

/** The head of every form about the viewer's account. */
export const AuthHeading = ({ title, text, picture = <Logo /> }: AuthHeadingProps) => (
  <div className={styles.heading}>
    {picture}
    <PageIntro title={title}>{text}</PageIntro>
  </div>
);

interface AuthLayoutProps extends AuthHeadingProps {
  onSubmit(): unknown;
  /** What leads elsewhere, such as the sign-in providers. Beside the form on a phone held sideways. */
  alternatives?: ReactNode;
  children: ReactNode;
}

/** What all auth screens look like: a form under its heading, and the other ways to go on. */
export function AuthLayout({ onSubmit, alternatives, children, ...heading }: AuthLayoutProps) {
  return (
    <div className={styles.screen}>
      <PageForm onSubmit={onSubmit}>
        <AuthHeading {...heading} />
        {children}
      </PageForm>
      {alternatives && <div className={styles.alternatives}>{alternatives}</div>}
    </div>
  );
}
