/**
 * Builds the reasons that a report can give, in the order in which they are listed. Only "other"
 * needs a description, since its text says nothing about what happened, and impersonation is
 * offered just for reports on a user.
 */
const reason = (id: string, text: string, hint: string) => ({
  id,
  text,
  hint,
  needsDescription: id === 'other',
});

const CONDUCT = [
  reason('harassment', 'Harassment', 'Insults, threats or unwanted attention'),
  reason('hate', 'Hateful conduct', 'Attacks on people for who they are'),
  reason('spam', 'Spam or scam', 'Repeated messages, bots or misleading links'),
  reason('privacy', 'Private information', "Somebody's address, number or real name"),
  reason('danger', 'Somebody is in danger', 'Violence or self-harm'),
];

const IMPERSONATION = reason('impersonation', 'Impersonation', 'Pretending to be somebody else');
const OTHER = reason('other', 'Something else', 'Tell us in your own words');

export const reasonsFor = (content: string) =>
  content === 'USER_REPORT' ? [...CONDUCT, IMPERSONATION, OTHER] : [...CONDUCT, OTHER];
