/*
 * Frames a titled block of a moderation page and fills it while its data is absent. `Section` only
 * lays out the heading, the accessory and the children, and knows nothing about loading.
 * `MissingContent` goes by the query it is given and shows either a spinner or a notice with a
 * retry button.
 */
import type { ReactNode } from 'react';
import { noop } from '#app/platform';
import { Button } from '#web/core-ui/buttons';
import { Heading, LayoutBox } from '#web/core-ui/layout';
import { LoadingSpinner } from '#web/core-ui/motion';
import { formatMessage } from '#web/platform';
import { FailureNotice, SIDE_PADDING } from '../../page-parts';

const OWNER = { _: 'ModerationPage' };

interface SectionProps {
  title: string;
  /** An element beside the title. */
  accessory?: ReactNode;
  children: ReactNode;
}

/**
 * The title doubles as the `aria-label`, which gives the `section` element an accessible name and
 * so makes it a landmark for screen readers.
 */
export function Section({ title, accessory, children }: SectionProps) {
  return (
    <LayoutBox
      as="section"
      aria-label={title}
      display="flex"
      flexDirection="column"
      gap={1.5}
      padding={{ y: 2, x: SIDE_PADDING }}
      background="base"
      borderRadius="large"
      fontSize="font-size-5"
    >
      <LayoutBox display="flex" alignItems="center" justifyContent="space-between" gap={1}>
        <Heading fontSize="font-size-4" minWidth={0}>
          {title}
        </Heading>
        {accessory}
      </LayoutBox>
      {children}
    </LayoutBox>
  );
}

interface MissingContentProps {
  /**
   * Asks for just these two members, so query results of any data type fit.
   */
  query: { loading: boolean; refetch(): Promise<unknown> };
  /** Says what is missing. */
  text?: string;
}

/** Stands in for a section's content while its query has no data. */
export function MissingContent({ query, text }: MissingContentProps) {
  // Comes first so that a retry which sets `loading` replaces the notice and its button with the
  // spinner.
  if (query.loading) return <LoadingSpinner />;
  // A failed retry needs no report of its own, because the notice is what shows as long as the
  // content is absent. Catching it avoids an unhandled rejection.
  return (
    <>
      <FailureNotice text={text ?? formatMessage('This could not be loaded.', OWNER)} />
      <Button variant="secondary" onClick={() => query.refetch().catch(noop)}>
        {formatMessage('Try again', OWNER)}
      </Button>
    </>
  );
}
