/*
 * Decides by event kind alone whether a line belongs in the small chat form. The set is a list of
 * what is allowed, so a kind that isn't in it is left out.
 */
import type { ChatEvent, ChatEventKind } from '#app/chat';

/** What people said or did. Status and moderation lines show only in the expanded form. */
const COLLAPSED_KINDS: ReadonlySet<ChatEventKind> = new Set<ChatEventKind>([
  'chat',
  'firstchatter',
  'channelpointsreward',
  'subscription',
  'resub',
  'subgift',
  'communitygift',
  'raid',
  'unraid',
  'announcement',
  'giftpaidupgrade',
  'aurixpaidupgrade',
  'aurixcommunitygiftreceived',
  'extendsub',
  'payforward',
  'firstcheer',
  'zibsbadgetier',
  'charitydonation',
  'viewermilestone',
  'shoutout',
  'socialsharingbadge',
  'subsidizedsub',
  'subsidizedsubmysterygift',
  'giftsubbasematch',
  'giftsubbonusmatch',
  'zibscharity',
  'rewardgift',
  'sharedchat',
  'extensionmessage',
  'emotelevelingchestshare',
]);

/**
 * A constant-time lookup that ignores the line's text and author.
 */
export const isAllowedInCollapsedOneChat = (line: ChatEvent): boolean => COLLAPSED_KINDS.has(line.type);
