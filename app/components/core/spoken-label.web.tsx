import type { CSSProperties, ReactNode } from 'react';

const HIDDEN: CSSProperties = {
  position: 'absolute',
  width: 1,
  height: 1,
  overflow: 'hidden',
  clipPath: 'inset(50%)',
  whiteSpace: 'nowrap',
};

export const spokenLabelProps = (_label: string | undefined) => ({});

/**
 * Names a control by hidden text in place of its visible texts. An `aria-label` must contain the visible texts word
 * for word, which a summary such as "Noor, 52 gifts" doesn't.
 */
export const SpokenLabel = ({ label, children }: { label: string | undefined; children?: ReactNode }) => (
  <>
    <span style={HIDDEN}>{label}</span>
    <div aria-hidden style={{ display: 'contents' }}>
      {children}
    </div>
  </>
);
