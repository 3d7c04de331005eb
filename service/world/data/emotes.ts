/** The emotes that everybody may use. `face` names the mood that `service/images` draws. */
export const GLOBAL_EMOTES = [
  { id: '25', token: 'Grinny', face: 'grin' },
  { id: '26', token: 'Wavvo', face: 'wave' },
  { id: '27', token: 'Heartsie', face: 'love' },
  { id: '28', token: 'OhNoes', face: 'shock' },
  { id: '29', token: 'Snoozle', face: 'sleep' },
  { id: '30', token: 'Smirkle', face: 'smirk' },
  { id: '31', token: 'Sobbly', face: 'cry' },
  { id: '32', token: 'CoolBean', face: 'cool' },
  { id: '33', token: 'Pogglet', face: 'wow' },
  { id: '34', token: 'Grumpf', face: 'angry' },
  { id: '35', token: 'Clappo', face: 'clap' },
  { id: '36', token: 'Thinkums', face: 'think' },
  { id: '37', token: 'PartyPip', face: 'party' },
  { id: '38', token: 'Blushly', face: 'blush' },
  { id: '39', token: 'Tonguey', face: 'tongue' },
  { id: '40', token: 'Winkert', face: 'wink' },
  { id: '41', token: 'Nodnod', face: 'smile' },
  { id: '42', token: 'Shruggo', face: 'smirk' },
  { id: '43', token: 'Yikesy', face: 'shock' },
  { id: '44', token: 'Phewph', face: 'blush' },
  { id: '965738', token: 'Jubilo', face: 'party' },
  // The token of a smiley is the pattern by which chat finds it.
  { id: ':-1', token: '\\:-?\\)', face: 'smile' },
  { id: ':-2', token: '\\:-?D', face: 'grin' },
  { id: ':-3', token: '<3', face: 'love' },
  { id: ':-4', token: '\\:-?\\(', face: 'cry' },
] as const;

/** What the example of a Zelvane's rewards grants. */
export const ZELVANE_EMOTES = [
  { id: '7101', token: 'ZelToot' },
  { id: '7102', token: 'ZelWheee' },
] as const;

export const ZELVANE_SET_ID = '477339272';

/** The rewards of a Zelvane's levels after the first, two for each. */
export const ZELVANE_LEVEL_EMOTES = [
  { id: '7103', token: 'ZelChuff' },
  { id: '7104', token: 'ZelSpark' },
  { id: '7105', token: 'ZelZoom' },
  { id: '7106', token: 'ZelCosy' },
  { id: '7107', token: 'ZelGasp' },
  { id: '7108', token: 'ZelTwirl' },
  { id: '7109', token: 'ZelBeam' },
  { id: '7110', token: 'ZelCrown' },
] as const;

/** What the example of an emote entitlement grants. */
export const GRANTED_EMOTES = [
  { id: '7201', setID: '33', token: 'KeyKeeper', type: 'TWO_FACTOR' },
  { id: '7202', setID: '33', token: 'BoltBuddy', type: 'TWO_FACTOR' },
] as const;
