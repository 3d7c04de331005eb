/*
 * Shows the viewer's Zibs balance and a few badge images, each covered by a lock overlay.
 */
import { LayoutBox } from '#web/core-ui/layout';
import { BadgeLockIcon, BadgeLockOverlay, useZibsBalance } from '#web/features/zibs';
import { pageConfig, usePageStore } from '#web/platform';
import { Section, Value } from '../../scene';
import { Row } from '../../specimen';

/**
 * The name serves as React key, alt text and image path, so it must be unique and match a file:
 * vip/1 loads /images/badge/vip/1.svg from the static assets endpoint.
 */
const LOCKED_BADGES = [
  { name: 'subscriber/0', lockIcon: BadgeLockIcon.LOCK },
  { name: 'zibs/100', lockIcon: BadgeLockIcon.ZIBS },
  { name: 'vip/1', lockIcon: BadgeLockIcon.FOLLOW },
];

export function Zibs() {
  const userID = usePageStore((state) => state.currentUser?.id);
  // The user ID is undefined when the store has no current user.
  const { zibsBalance } = useZibsBalance({ liveUpdates: { userID } });
  return (
    <Section title="Zibs and locked badges">
      <Value name="Zibs" value={zibsBalance} />
      <Row>
        {LOCKED_BADGES.map(({ name, lockIcon }) => (
          <LayoutBox key={name} position="relative" display="flex">
            <img
              src={`${pageConfig().endpoints.staticAssets}/images/badge/${name}.svg`}
              alt={name}
              width={36}
              height={36}
            />
            <BadgeLockOverlay lockIcon={lockIcon} />
          </LayoutBox>
        ))}
      </Row>
    </Section>
  );
}
