export {
  fetchLoginByUserId,
  fetchUserIdByLogin,
  useLoginByUserId,
  useProfileImageByLogin,
  useUserIdByLogin,
} from './lookups';
