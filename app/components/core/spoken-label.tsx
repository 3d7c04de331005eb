import type { ReactNode } from 'react';

/** The label as a prop of the control itself. Only a browser needs it among the children. */
export const spokenLabelProps = (accessibilityLabel: string | undefined) => ({ accessibilityLabel });

export const SpokenLabel = ({
  children,
}: {
  label: string | undefined;
  value?: string;
  children?: ReactNode;
}) => children;
