import { endpoints } from '#app/platform';

/** An account that exists on the service, so that a simulated event's links and queries lead somewhere. */
export interface TestAccount {
  id: string;
  login: string;
  displayName: string;
}

/** The channel that takes forced display ads while no theatre is open. */
export const TEST_CHANNEL: TestAccount = { id: '900', login: 'orla', displayName: 'Orla' };
/** The channel that is raided and shouted out, and that shares chats and Zelvanes. */
export const TEST_PARTNER: TestAccount = { id: '901', login: 'pax', displayName: 'Pax' };
/** The channel that joins a shared Zelvane late. */
export const TEST_GUEST: TestAccount = { id: '902', login: 'juniper', displayName: 'Juniper' };
/** The viewer who writes the pinned messages and gives the gifts. */
export const TEST_CHATTER: TestAccount = { id: '501', login: 'mira', displayName: 'Mira' };

/** An avatar's URL as push messages carry it, with "%s" for the size. */
export const avatarOf = ({ login }: TestAccount): string =>
  `${endpoints().staticAssets}/images/avatar/${login}.svg?size=70x70`;

/** The account, or the test channel if the account is the open channel: a channel can't raid or join itself. */
export const otherThan = (channelID: string, account: TestAccount): TestAccount =>
  account.id === channelID ? TEST_CHANNEL : account;
