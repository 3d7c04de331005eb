/*
 * Shows the icon exports as labelled sheets, picked by name pattern, so an icon added to the
 * module under a matching name appears without a change here.
 */
import * as icons from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import { Caption, Row, type Specimens } from '../specimen';

/**
 * The cast is unchecked: a pattern has to match components that take a size, or rendering the
 * sheet breaks.
 */
const iconsNamed = (pattern: RegExp) =>
  Object.entries(icons).filter(([name]) => pattern.test(name)) as [string, icons.SourceIcon][];

function IconSheet({ pattern }: { pattern: RegExp }) {
  return (
    <Row>
      {iconsNamed(pattern).map(([name, Icon]) => (
        <LayoutBox key={name} width={165} padding={1} background="alt" borderRadius="large" data-icon={name}>
          <LayoutBox display="flex" alignItems="flex-end" justifyContent="space-between">
            {[100, 24, 10].map((size) => (
              <Icon key={size} size={size} aria-hidden />
            ))}
          </LayoutBox>
          <Caption>{name.replace('SourceIcon', '')}</Caption>
        </LayoutBox>
      ))}
    </Row>
  );
}

export default {
  SourceIcon: () => <IconSheet pattern={/^SourceIcon/} />,
  // The lookahead leaves out names that start with Source, make or Decorative; the rest must end
  // in Icon.
  ControlIcons: () => <IconSheet pattern={/^(?!Source|make|Decorative).*Icon$/} />,
  IconColors: () => (
    <LayoutBox display="flex" gap={1} color="link">
      <icons.SourceIconHeart role="img" title="In the text colour" />
      <icons.SourceIconNotificationWarning role="img" title="Warning" fillColor="warn" />
      <icons.SourceIconNotificationError role="img" title="Error" fillColor="alert" />
    </LayoutBox>
  ),
} satisfies Specimens;
