import type { ComponentType, ReactNode } from 'react';
import { LayoutBox, TextElement } from '#web/core-ui/layout';

/** The default export of a file in `specimens/`: working examples, by the name of the component. */
export type Specimens = Record<string, ComponentType>;

export function Row({ children }: { children?: ReactNode }) {
  return (
    <LayoutBox display="flex" flexWrap="wrap" alignItems="center" gap={1.5}>
      {children}
    </LayoutBox>
  );
}

export function Stack({ children }: { children?: ReactNode }) {
  return (
    <LayoutBox display="flex" flexDirection="column" gap={1.5}>
      {children}
    </LayoutBox>
  );
}

export function Caption({ children }: { children?: ReactNode }) {
  return (
    <TextElement fontSize="font-size-7" color="alt-2">
      {children}
    </TextElement>
  );
}
