import type { ReactNode } from 'react';
import { LayoutBox, TextElement } from '#web/core-ui/layout';

/** A widget's list, which scrolls by itself so that a long one doesn't push the other widgets away. */
export function ScrollingList({ label, children }: { label: string; children: ReactNode }) {
  return (
    <LayoutBox
      role="group"
      aria-label={label}
      tabIndex={0}
      display="flex"
      flexDirection="column"
      gap={1}
      maxHeight="30rem"
      overflowY="auto"
    >
      {children}
    </LayoutBox>
  );
}

export const EmptyNote = ({ children }: { children: string }) => (
  <TextElement color="alt-2">{children}</TextElement>
);
