import type { LineRenderers } from '../line-renderers';
import { announcementLines } from './announcement-line';
import { calloutLines } from './callout-line';
import { cheerLines } from './cheer-lines';
import { connectionLines } from './connection-lines';
import { givingLines } from './giving-lines';
import { milestoneLines } from './milestone-lines';
import { moderationLines } from './moderation-lines';
import { noticeLines } from './notice-line';
import { raidLines } from './raid-lines';
import { roomModeLines } from './room-mode-lines';
import { sharedChatLines } from './shared-chat-line';
import { smallNoticeLines } from './small-notice-lines';
import { sponsoredLines } from './sponsored-lines';
import { subscriptionLines } from './subscription-lines';

export const eventLines = {
  ...announcementLines,
  ...calloutLines,
  ...cheerLines,
  ...connectionLines,
  ...givingLines,
  ...milestoneLines,
  ...moderationLines,
  ...noticeLines,
  ...raidLines,
  ...roomModeLines,
  ...sharedChatLines,
  ...smallNoticeLines,
  ...sponsoredLines,
  ...subscriptionLines,
} satisfies LineRenderers;
export { useInlineCalloutCta } from './callout-line';
