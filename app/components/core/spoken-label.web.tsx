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
export const SpokenLabel = ({
  label,
  value,
  children,
}: {
  label: string | undefined;
  /** Only a range may have an `aria-valuetext`. */
  value?: string;
  children?: ReactNode;
}) => (
  <>
    <span style={HIDDEN}>{value ? `${label}, ${value}` : label}</span>
    <div aria-hidden style={{ display: 'contents' }}>
      {children}
    </div>
  </>
);
