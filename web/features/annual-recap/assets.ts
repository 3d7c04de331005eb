/*
 * Builds the image URLs of the annual recap from the configured endpoint for static assets. The
 * shared folder is worked out once, when the module loads, and the helpers add a subfolder and the
 * file name. The finished record is plain strings, so reading it requests nothing.
 */
import { pageConfig } from '#web/platform';

/**
 * Runs on import, so `pageConfig()` must be able to answer by then, and a later change of the
 * endpoint has no effect. The endpoint is expected without a trailing slash, which would otherwise
 * be doubled.
 */
const FOLDER = `${pageConfig().endpoints.staticAssets}/c3-vg/recap/common`;

/**
 * `optimized('Star.png')` ends in `/3D/opt/Star.png`. File names mix hyphens, underscores and
 * capitals, as in `Banana-Peel.png` and `Mushroom_Red.png`, so they are written out and can't be
 * derived from the keys.
 */
const optimized = (file: string) => `${FOLDER}/3D/opt/${file}`;
/**
 * The same folder without `opt`. Nothing checks that a file exists where its helper points: the
 * wrong helper still compiles and shows only as a broken image.
 */
const original = (file: string) => `${FOLDER}/3D/${file}`;
/**
 * The folder holds more than GIFs: the still pictures are PNG files with the same base name, so
 * `komodo.gif` has `komodo.png` beside it.
 */
const animated = (file: string) => `${FOLDER}/gif/${file}`;

/** The URL of each artwork of the annual recap. */
export const RECAP_ASSETS = {
  artistPalette: optimized('ArtistPalette.png'),
  bananaPeel: optimized('Banana-Peel.png'),
  brokenController: optimized('BrokenController.png'),
  brokenStickController: optimized('BrokenStickController.png'),
  chatteringTeeth: optimized('Chattering-Teeth.png'),
  controller: optimized('Controller.png'),
  crown: optimized('Crown.png'),
  dealWithIt: optimized('DealWithIt.png'),
  discoBall: optimized('Disco-Ball.png'),
  eyeballHuman: optimized('Eyeball-Human.png'),
  eyeballMonster: optimized('Eyeball-Monster.png'),
  flamingKeyboard: optimized('FlamingKeyboard.png'),
  goat: optimized('GOAT.png'),
  goldCoin: optimized('GoldCoin.png'),
  gummyBear: optimized('GummyBear.png'),
  happyLittleCloud: optimized('Happy-Little-Cloud.png'),
  headphones: optimized('Headphones.png'),
  heart: optimized('Heart.png'),
  lipstick: optimized('Lipstick.png'),
  livePill: optimized('LivePill.png'),
  midiController: optimized('MIDI-Controller.png'),
  microphone: optimized('Microphone.png'),
  monitor: optimized('Monitor.png'),
  mushroomRed: optimized('Mushroom_Red.png'),
  musicNote: optimized('MusicNote.png'),
  pixelDino: optimized('PixelDino.png'),
  popCorn: optimized('PopCorn.png'),
  skull: optimized('Skull.png'),
  sodaCup: optimized('SodaCup.png'),
  speechBubble: optimized('SpeechBubble.png'),
  spikeball: optimized('Spikeball.png'),
  star: optimized('Star.png'),
  swords: optimized('Swords.png'),
  tntBarrel: optimized('TNTBarrel.png'),
  thumbsUp: optimized('ThumbsUp.png'),
  trophy: optimized('Trophy.png'),
  verified: optimized('Verified.png'),
  webcam: optimized('Webcam.png'),
  wizardHat: optimized('WizardHat.png'),
  zombieArm: optimized('ZombieArm.png'),
  heartBrand: optimized('Heart-Brand.png'),

  beverageHelmet: original('BeverageHelmet.png'),
  brokenImage: original('BrokenImage.png'),
  dieBlue: original('DieBlue.png'),
  dumpsterFire: original('DumpsterFire.png'),
  orbPedestal: original('OrbPedestal.png'),
  pressF: original('PressF.png'),
  rainbow: original('Rainbow.png'),
  toyGun: original('ToyGun.png'),

  logo: `${FOLDER}/vexora.png`,
  goatEmote: animated('goatemotey.gif'),
  goatEmoteStill: animated('goatemotey.png'),
  komodo: animated('komodo.gif'),
  komodoStill: animated('komodo.png'),
} as const;
