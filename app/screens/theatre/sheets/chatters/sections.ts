/*
 * Turns the answer of the chatters query into the sections that the roster shows. First the logins
 * are grouped by role and empty roles dropped; then the stored expansion and the page count decide
 * which logins get a row. The first step depends on the answer alone, so toggling or paging
 * repeats just the second. All functions here are pure and accept an answer with missing parts.
 */
import type { MessageDescriptor } from 'react-intl';
import { messages } from './messages';
import type { ChattersAnswer } from './query';

const VIEWERS_PER_PAGE = 100;

interface RoleFacts {
  /** The section's key in the stored expansion state. */
  identifier: string;
  /**
   * Absent for viewers, whose header then shows no badge.
   */
  badgeID?: string;
  title: MessageDescriptor;
  description: MessageDescriptor;
}

/**
 * The identifiers differ from the role names, as with vip and community_vips. Changing one loses
 * the stored expansion of that section, because it is looked up by identifier. Using satisfies
 * checks the entries yet keeps the exact keys, from which ChatterSection takes its role type.
 */
const ROLES = {
  broadcaster: {
    identifier: 'broadcaster',
    badgeID: '5527c58c-fb7d-422d-b71b-f309dcb85cc1',
    title: messages.broadcaster,
    description: messages.broadcasterAbout,
  },
  staff: {
    identifier: 'staff',
    badgeID: 'd97c37bd-a6f5-4c38-8f57-4e4bef88af34',
    title: messages.staff,
    description: messages.staffAbout,
  },
  moderator: {
    identifier: 'moderators',
    badgeID: '3267646d-33f0-4b17-b3df-f923a41db1d0',
    title: messages.moderator,
    description: messages.moderatorAbout,
  },
  vip: {
    identifier: 'community_vips',
    badgeID: 'b817aba4-fad8-49e2-b88a-7cc744dfa6ec',
    title: messages.vip,
    description: messages.vipAbout,
  },
  chatbot: {
    identifier: 'chat_bots',
    badgeID: '3ffa9565-c35b-4cad-800b-041e60659cf2',
    title: messages.chatbot,
    description: messages.chatbotAbout,
  },
  viewer: { identifier: 'chatters', title: messages.viewer, description: messages.viewerAbout },
} satisfies Record<string, RoleFacts>;

export interface ChatterSection {
  role: keyof typeof ROLES;
  /**
   * The complete list, also when the section is collapsed or paged.
   */
  logins: string[];
}

export interface DisplayedSection extends ChatterSection, RoleFacts {
  expanded: boolean;
  /** The logins that have a row. */
  data: string[];
}

/**
 * An empty array in flatMap adds nothing, so null and empty logins vanish here. A missing list
 * gives an empty one.
 */
const loginsOf = (users: readonly { login: string | null }[] | null | undefined): string[] =>
  (users ?? []).flatMap(({ login }) => login || []);

/** The roles that somebody in chat holds, in the order shown. */
export function deriveChatterSections(
  { user }: ChattersAnswer,
  { chatbotsEnabled = false } = {},
): ChatterSection[] {
  const chatters = user?.channel?.chatters;
  // loginsOf returns a new array, so the push below leaves the answer untouched.
  const broadcasters = loginsOf(chatters?.broadcasters);
  // A live channel's owner is there, even without being in chat.
  if (broadcasters.length === 0 && user?.stream?.id && user.channel?.name)
    broadcasters.push(user.channel.name);
  const sections: ChatterSection[] = [
    { role: 'broadcaster', logins: broadcasters },
    { role: 'staff', logins: loginsOf(chatters?.staff) },
    { role: 'moderator', logins: loginsOf(chatters?.moderators) },
    { role: 'vip', logins: loginsOf(chatters?.vips) },
    { role: 'chatbot', logins: chatbotsEnabled ? loginsOf(chatters?.chatbots) : [] },
    { role: 'viewer', logins: loginsOf(chatters?.viewers) },
  ];
  // Without a user or chatters nothing remains, and isChatterListEmpty then counts the empty
  // result as empty chat.
  return sections.filter(({ logins }) => logins.length > 0);
}

/** The service's count of everyone in chat, which can exceed the logins that it lists. */
export const chatterCount = ({ user }: ChattersAnswer): number => user?.channel?.chatters?.count ?? 0;

/** Whether nobody is in chat except the broadcaster and bots. */
export const isChatterListEmpty = (answer: ChattersAnswer): boolean =>
  deriveChatterSections(answer).every(({ role }) => role === 'broadcaster');

export function displaySections(
  sections: readonly ChatterSection[],
  expansion: Readonly<Record<string, boolean>>,
  viewerPages: number,
): DisplayedSection[] {
  return sections.map(({ role, logins }) => {
    // A section without a stored state starts expanded.
    const expanded = expansion[ROLES[role].identifier] ?? true;
    // Two pages show at most the first 200 viewers. Other roles are not paged.
    const rows = role === 'viewer' ? logins.slice(0, VIEWERS_PER_PAGE * viewerPages) : logins;
    return { role, logins, ...ROLES[role], expanded, data: expanded ? rows : [] };
  });
}
