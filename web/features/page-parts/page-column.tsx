import { type ReactNode, useEffect, useRef } from 'react';
import { Heading, LayoutBox, PortalPageFrame, TextElement } from '#web/core-ui/layout';
import { token } from '#web/core-ui/theme';

/** The padding beside a page's content, and in its boxes. It doesn't grow with large text, which needs the width. */
export const SIDE_PADDING = `min(${token('space-2')}, 5vw)`;

/** A page of one column that stays narrow on a wide screen. */
export function PageColumn({ children }: { children: ReactNode }) {
  return (
    <PortalPageFrame
      as="main"
      background="body"
      display="flex"
      flexDirection="column"
      padding={{ y: 2, x: SIDE_PADDING }}
    >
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

/** The title of a page or of one of its steps. Takes the focus if nothing has it, as after a step replaced a button. */
export function PageIntro({ title, children }: { title: string; children: ReactNode }) {
  const heading = useRef<HTMLElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next step may only change the title
  useEffect(() => {
    if (document.activeElement === document.body) heading.current?.focus({ preventScroll: true });
  }, [title]);
  return (
    <LayoutBox display="flex" flexDirection="column" gap={0.5}>
      <Heading as="h1" size="headline" ref={heading} tabIndex={-1} style={{ outline: 'none' }}>
        {title}
      </Heading>
      <TextElement color="alt-2" fontSize="font-size-5">
        {children}
      </TextElement>
    </LayoutBox>
  );
}
