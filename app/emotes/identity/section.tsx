/*
 * Lays out a heading, an optional caption and the content below them. The heading has the header
 * role, which lets screen readers find the block, and the test id sits on the outermost element.
 */
import type { ReactNode } from 'react';
import { CoreText, Layout } from '#app/components';

interface IdentitySectionProps {
  heading: string;
  caption?: string;
  children: ReactNode;
  testID?: string;
}

/** A headed block of the identity page. */
export const IdentitySection = ({ heading, caption, children, testID }: IdentitySectionProps) => (
  <Layout gap="s0100" testID={testID}>
    <Layout gap="s0050">
      <CoreText bold accessibilityRole="header">
        {heading}
      </CoreText>
      {caption && (
        <CoreText type="caption" color="alt-2">
          {caption}
        </CoreText>
      )}
    </Layout>
    {children}
  </Layout>
);
