/*
 * Shows a pill for each PillType value, next to a NewPill, and user tags in short, long and
 * disabled form.
 */
import { NewPill, Pill, PillType, UserGeneratedTag } from '#web/core-ui/labels';
import { LayoutBox } from '#web/core-ui/layout';
import { Row, type Specimens } from '../specimen';

export default {
  Pill: () => (
    <Row>
      {Object.values(PillType).map((type) => (
        <Pill key={type} type={type} label={type} />
      ))}
      <LayoutBox position="relative">
        <NewPill />
      </LayoutBox>
    </Row>
  ),
  // The long label has no spaces to break at, so the narrow box shows how a tag copes with too
  // little room.
  UserGeneratedTag: () => (
    <Row>
      <UserGeneratedTag id="short-tag" label="Cosy" />
      <LayoutBox maxWidth={140}>
        <UserGeneratedTag id="long-tag" label="FirstPlaythroughNoSpoilersPlease" />
      </LayoutBox>
      <UserGeneratedTag label="Disabled" disabled />
    </Row>
  ),
} satisfies Specimens;
