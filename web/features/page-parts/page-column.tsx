import type { ReactNode } from 'react';
import { Heading, LayoutBox, PortalPageFrame, TextElement } from '#web/core-ui/layout';

/** A page of one column that stays narrow on a wide screen. */
export function PageColumn({ children }: { children: ReactNode }) {
  return (
    <PortalPageFrame as="main" background="body" display="flex" flexDirection="column" padding={2}>
      <LayoutBox
        display="flex"
        flexDirection="column"
        flexGrow={1}
        fullWidth
        maxWidth="56rem"
        margin={{ x: 'auto' }}
      >
        {children}
      </LayoutBox>
    </PortalPageFrame>
  );
}

export function PageForm({ onSubmit, children }: { onSubmit(): unknown; children: ReactNode }) {
  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      <LayoutBox display="flex" flexDirection="column" gap={2}>
        {children}
      </LayoutBox>
    </form>
  );
}

export function PageIntro({ title, children }: { title: string; children: ReactNode }) {
  return (
    <LayoutBox display="flex" flexDirection="column" gap={0.5}>
      <Heading as="h1" size="headline">
        {title}
      </Heading>
      <TextElement color="alt-2" fontSize="font-size-5">
        {children}
      </TextElement>
    </LayoutBox>
  );
}
