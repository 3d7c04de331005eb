import { graphql } from '#app/graphql';
import { formatMessage, pageCore } from '#web/platform';

const MIN_LENGTH = 4;
const MAX_LENGTH = 25;
const CHARACTERS = /^[a-zA-Z0-9]\w*$/;

const OWNER = { _: 'SignupUsernameFormGroup' };

const USERNAME_AVAILABILITY_QUERY = graphql(`
  query UsernameAvailability($username: String!) {
    isUsernameAvailable(username: $username)
  }
`);

const getUsernameLengthMessage = (): string =>
  formatMessage('Usernames must be between 4 and 25 characters.', OWNER);

const getUsernameCharactersMessage = (): string =>
  formatMessage('Usernames must only contain alphanumeric characters.', OWNER);

const getUsernameUnavailableMessage = (): string => formatMessage('This username is unavailable.', OWNER);

export const getUnknownUsernameMessage = (): string =>
  formatMessage('This username does not exist.', { _: 'AuthFormLoginError' });

const hasValidLength = ({ length }: string) => length >= MIN_LENGTH && length <= MAX_LENGTH;

export const isValidUsername = (name: string): boolean => hasValidLength(name) && CHARACTERS.test(name);

/** The message of the first rule that the name breaks, or the empty text. */
export function getUsernameError(name: string, isTaken: boolean): string {
  if (!hasValidLength(name)) return getUsernameLengthMessage();
  if (!CHARACTERS.test(name)) return getUsernameCharactersMessage();
  return isTaken ? getUsernameUnavailableMessage() : '';
}

/** Whether a name is taken. False when the request fails: the sign-up itself still refuses such a name. */
export async function isUsernameUnavailable(username: string): Promise<boolean> {
  if (!username) return false;
  try {
    const { data } = await pageCore.graphql.query({
      query: USERNAME_AVAILABILITY_QUERY,
      variables: { username },
    });
    return data?.isUsernameAvailable === false;
  } catch {
    return false;
  }
}
