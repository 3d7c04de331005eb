export { type BanUserProps, withBanUserMutation } from './ban-mutation';
export { type UserBanStatusProps, useUserBanStatus, withUserBanStatus } from './ban-status';
export { readChatModeratorStrikeStatus, readChatRoomBanStatus } from './cache';
export { type BanStatus, STRIKE_STATUS_QUERY } from './operations';
