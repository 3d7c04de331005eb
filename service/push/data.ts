/** What channels ask and say over an evening. */
export const PINS = [
  'We start again at nine, bring tea',
  'No spoilers for the last chapter please',
  'The list of all songs is in the channel description',
  'Be kind, it is late for most of us',
  'Next stream is on Thursday, same time',
];
