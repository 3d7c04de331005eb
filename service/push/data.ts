/** What channels ask and say over an evening. */
export const POLLS: [question: string, ...choices: string[]][] = [
  ['Where to next?', 'The harbour', 'The old quarry', 'Back to the start'],
  ['One more round?', 'Obviously', 'Go to bed'],
  ['What do we listen to?', 'Something slow', 'Something loud', 'Nothing, just talk'],
  ['Was that luck?', 'Luck', 'Skill', 'A bug'],
  ['Snack break?', 'Yes, five minutes', 'No, play on'],
  ['Which ending do we try first?', 'The kind one', 'The strange one', 'The sad one'],
];

export const PREDICTIONS: [question: string, yes: string, no: string][] = [
  ['Do we finish this tonight?', 'Of course', 'Never'],
  ['First try?', 'First try', 'Tenth try'],
  ['Under ten minutes?', 'Under', 'Over'],
  ['Will the cat come by?', 'It will', 'It is asleep'],
  ['Does the plan work?', 'It works', 'It falls apart'],
];

export const PINS = [
  'We start again at nine, bring tea',
  'No spoilers for the last chapter please',
  'The list of all songs is in the channel description',
  'Be kind, it is late for most of us',
  'Next stream is on Thursday, same time',
];

export const GOALS = ['A second camera', 'A whole day of old games', 'Singing the credits', ''];
