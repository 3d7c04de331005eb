/*
 * Provides two centered blocks that stand in for a page's content: a message with an icon, and a
 * spinner. They share one set of layout props, whose automatic vertical margins center a block in
 * a flex column with height to spare.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import type { SourceIcon } from '#web/core-ui/icons';
import { Heading, LayoutBox, TextElement } from '#web/core-ui/layout';
import { LoadingSpinner } from '#web/core-ui/motion';

const CENTERED = {
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'center',
  margin: { y: 'auto' },
} as const;

interface PageMessageProps {
  icon: SourceIcon;
  title: string;
  text?: string;
  /** What the viewer can do next. */
  children?: ReactNode;
}

/** Fills a `PageColumn` with a result or a dead end. It takes the focus, since it replaces what had it. */
export function PageMessage({ icon: Icon, title, text, children }: PageMessageProps) {
  const heading = useRef<HTMLElement>(null);
  // Runs once after mounting, so a later change of title doesn't move the focus again. The heading
  // can take focus only because of its `tabIndex` of -1, which also keeps it out of the tab order.
  useEffect(() => heading.current?.focus(), []);
  return (
    <LayoutBox {...CENTERED} gap={1} padding={{ y: 2 }} textAlign="center">
      <LayoutBox color="link">
        <Icon size={56} aria-hidden />
      </LayoutBox>
      <Heading as="h1" ref={heading} tabIndex={-1} style={{ outline: 'none' }}>
        {title}
      </Heading>
      {text && (
        <TextElement color="alt-2" fontSize="font-size-5">
          {text}
        </TextElement>
      )}
      {children && (
        <LayoutBox {...CENTERED} gap={1.5} margin={{ top: 2 }}>
          {children}
        </LayoutBox>
      )}
    </LayoutBox>
  );
}

export function PageLoading() {
  return (
    <LayoutBox {...CENTERED}>
      <LoadingSpinner size={32} />
    </LayoutBox>
  );
}
