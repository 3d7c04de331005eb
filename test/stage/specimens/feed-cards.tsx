/*
 * Renders the live pill's dot icon with no props, so its defaults show.
 */
import { LivePillDotIcon } from '#app/screens/discovery-feed/card-kit';
import type { Specimens } from '../specimen';

export default {
  LivePillDotIcon: () => <LivePillDotIcon />,
} satisfies Specimens;
