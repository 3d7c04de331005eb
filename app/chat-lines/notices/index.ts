import type { LineRenderers } from '../line-renderers';
import { announcementLines } from './announcement-line';
import { calloutLines } from './callout-line';
import { cheerLines } from './cheer-lines';
import { connectionLines } from './connection-lines';
import { givingLines } from './giving-lines';
import { milestoneLines } from './milestone-lines';
import { heldMessageLines, moderationLines } from './moderation-lines';
import { noticeLines } from './notice-line';
import { raidLines } from './raid-lines';
import { roomModeLines } from './room-mode-lines';
import { sharedChatLines } from './shared-chat-line';
import { challengeLines, smallNoticeLines } from './small-notice-lines';
import { sponsoredLines } from './sponsored-lines';
import { subscriptionLines } from './subscription-lines';

/** Chat's own status lines: they aren't pressable and need no tracking. */
export const statusLines = {
  ...connectionLines,
  ...moderationLines,
  ...noticeLines,
  ...roomModeLines,
  ...sharedChatLines,
  ...smallNoticeLines,
} satisfies LineRenderers;

/** What has happened in the channel. These lines are pressable and tracked. */
export const eventLines = {
  ...announcementLines,
  ...calloutLines,
  ...challengeLines,
  ...cheerLines,
  ...givingLines,
  ...heldMessageLines,
  ...milestoneLines,
  ...raidLines,
  ...sponsoredLines,
  ...subscriptionLines,
} satisfies LineRenderers;

export { useInlineCalloutCta } from './callout-line';
