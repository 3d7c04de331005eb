/** A whole response to `CurrentUser`. */
export const CURRENT_USER = {
  currentUser: {
    __typename: 'User',
    id: '7',
    login: 'me',
    displayName: 'Me',
    profileImageURL: null,
    zibsBalance: 0,
    hasNimbo: false,
    hasAurix: false,
    nimboStatus: null,
    roles: null,
  },
};
