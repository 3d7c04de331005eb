/*
 * Draws the open support panel: a titled aside with a close button above the product list. It
 * keeps no state of its own. Its props are the store's `content`, and closing sets that to null,
 * which makes the container render nothing.
 */
import { CoreDismissible } from '#web/core-ui/buttons';
import { Heading, LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { ProductList, supportTitle } from './product-list';
import { closeSupportPanel, type SupportContent } from './support-store';

export default function SupportPanel(content: SupportContent) {
  // One string serves as the visible heading and as the landmark's accessible name, so the two
  // cannot differ.
  const title = supportTitle(content);
  return (
    <LayoutBox as="aside" aria-label={title} background="base" borderRadius="large" elevation={2} padding={2}>
      <LayoutBox
        display="flex"
        alignItems="center"
        justifyContent="space-between"
        gap={1}
        margin={{ bottom: 1 }}
      >
        <Heading>{title}</Heading>
        <CoreDismissible
          aria-label={formatMessage('Close', { _: 'SupportPanel' })}
          onClick={closeSupportPanel}
        />
      </LayoutBox>
      <ProductList {...content} />
    </LayoutBox>
  );
}
