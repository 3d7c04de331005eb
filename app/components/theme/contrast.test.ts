// @vitest-environment node
import { expect, it } from 'vitest';
import { type ColorRole, commonColors, darkTheme, lightTheme, overlayTheme, type Theme } from '.';

type Rgb = readonly [number, number, number];

/** Lays a colour, perhaps translucent, over what lies beneath. */
function over(color: string, beneath: Rgb): Rgb {
  const hex = /^#(..)(..)(..)$/
    .exec(color)
    ?.slice(1)
    .map((part) => Number.parseInt(part, 16));
  // Hex yields three numbers, so alpha falls back to 1 and the colour hides what is beneath. The
  // other branch picks the numbers out of the text in order, with alpha fourth if there is one.
  const [r = 0, g = 0, b = 0, alpha = 1] = hex ?? (color.match(/[\d.]+/g) ?? []).map(Number);
  return [r, g, b].map((value, at) => value * alpha + (beneath[at] ?? 0) * (1 - alpha)) as unknown as Rgb;
}

/**
 * Relative luminance as WCAG defines it, from 0 for black to 1 for white. The channels must be
 * made linear before they are weighted, because sRGB values do not grow in step with light.
 */
function luminance(rgb: Rgb): number {
  const [r = 0, g = 0, b = 0] = rgb.map((value) => {
    const part = value / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

/**
 * Sorting puts the darker colour in the divisor, so the order of the arguments doesn't matter and
 * the ratio is at least 1. Black against white gives 1.05 / 0.05 = 21, the highest value.
 */
function contrast(one: Rgb, other: Rgb): number {
  const [low = 0, high = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (high + 0.05) / (low + 0.05);
}

/**
 * `backgroundInteractableActive` is also listed in `WASHES`, so `faults` lays it on the body
 * colour, while surfaces outside that list go straight onto the picture.
 */
const SURFACES: ColorRole[] = [
  'backgroundBody',
  'backgroundBase',
  'backgroundAlt',
  'backgroundAlt2',
  'backgroundElevation1',
  'backgroundElevation2',
  'backgroundFloat',
  'backgroundInteractableActive',
];
const CHAT: ColorRole[] = ['backgroundChat', 'backgroundMessageHighlighted', 'backgroundZibsCharity'];
/** Translucent tints that always lie on a surface, never directly on video. */
const WASHES: ColorRole[] = [...CHAT, 'backgroundInteractableActive', 'backgroundProgress', 'borderSpinner'];
const TEXT: ColorRole[] = ['textBase', 'textAlt', 'textAlt2', 'textLink', 'textLive', 'textError'];
const STATUS_TEXT: ColorRole[] = [
  'textSuccess',
  'textAlert',
  'textWarn',
  'textInfo',
  'textAccessibleGreen',
  'textAccessibleBlue',
];

/** Foregrounds and their backgrounds. Text needs a ratio of 4.5; icons and control edges need 3. */
const PAIRS: [minimum: number, on: ColorRole[], marks: ColorRole[]][] = [
  [4.5, SURFACES, [...TEXT, ...STATUS_TEXT]],
  [4.5, CHAT, TEXT],
  [4.5, ['backgroundTag', 'backgroundTagUnselected', 'backgroundSegmentedButton'], ['textBase', 'textTag']],
  [4.5, ['backgroundButtonSecondary', 'backgroundButtonIconPrimary'], ['textBase']],
  [4.5, ['backgroundButtonIconPrimaryPressed'], ['textBase']],
  [4.5, ['backgroundInteractableSelected'], ['textInteractableSelected']],
  [4.5, ['backgroundSegmentedButtonOptionSelected'], ['textSegmentedButtonSelected']],
  [4.5, ['fillBrand', 'fillBrandHover', 'backgroundTagActive'], ['buttonPrimaryTextColor', 'textInverse']],
  [4.5, ['backgroundButtonSuccess', 'backgroundButtonSuccessPressed'], ['textButtonOnSuccess']],
  [4.5, ['backgroundButtonDestructive', 'backgroundButtonDestructivePressed'], ['textButtonOnDestructive']],
  [4.5, ['backgroundButtonInfo', 'backgroundButtonInfoPressed'], ['textButtonOnInfo']],
  [4.5, ['backgroundButtonWarn', 'backgroundButtonWarnPressed'], ['textButtonOnWarn']],
  [4.5, ['backgroundButtonError', 'backgroundButtonErrorPressed'], ['textButtonOnError']],
  [4.5, ['backgroundChatMentioned'], ['textChatMentioned']],
  [4.5, ['backgroundChatMentioning'], ['textChatMentioning']],
  [4.5, ['backgroundInfo', 'backgroundBrand', 'backgroundError', 'backgroundWarn'], ['textPill']],
  [4.5, ['backgroundSuccess', 'backgroundPillNew', 'backgroundPillSubtle'], ['textPill']],
  [4.5, ['backgroundPill', 'backgroundPillNotification', 'fillLive', 'backgroundLive'], ['textOverlay']],
  [4.5, ['backgroundOverlay'], ['textOverlay', 'textOverlayAlt']],
  [4.5, ['backgroundSnackbarInfo'], ['textSnackbarInfo']],
  [4.5, ['backgroundSnackbarSuccess'], ['textSnackbarSuccess']],
  [4.5, ['backgroundSnackbarWarn'], ['textSnackbarWarn']],
  [4.5, ['backgroundSnackbarError'], ['textSnackbarError']],
  [4.5, ['backgroundTooltip'], ['textTooltip']],
  [3, SURFACES, ['fillBrand', 'fillAurix', 'fillSuccess', 'fillWarn', 'fillAlert', 'fillInfo']],
  [3, SURFACES, ['borderBrand', 'borderInput', 'borderInputCheckbox', 'backgroundInputCheckboxChecked']],
  [3, ['backgroundBody', 'backgroundBase'], ['borderToggle', 'borderTag']],
  [3, ['borderToggle'], ['backgroundToggleHandle']],
  [3, ['fillBrand'], ['backgroundToggleHandleChecked']],
  [3, ['backgroundProgress'], ['backgroundProgressStatus', 'backgroundProgressStatusCaution']],
  [3, ['backgroundProgress'], ['backgroundProgressStatusError', 'backgroundProgressStatusSuccess']],
  [3, ['borderSpinner'], ['borderSpinnerFill']],
];

const white: Rgb = [255, 255, 255];

/**
 * Returns one message for each mark that is too faint on its background, or an empty list.
 * `picture` is what shows through translucent surfaces. A row of `PAIRS` checks each of its
 * surfaces with each of its marks: the first has 8 surfaces and 12 text roles, so 96 checks. A
 * role that no row names goes unchecked here.
 */
function faults(theme: Theme, picture: Rgb): string[] {
  const body = over(theme.colors.backgroundBody, picture);
  return PAIRS.flatMap(([minimum, surfaces, marks]) =>
    surfaces.flatMap((surface) => {
      // The ground must be opaque before a mark is measured. A wash is mixed with the body colour;
      // measured directly on a white picture, it would be judged against a ground it isn't used
      // on.
      const ground = over(theme.colors[surface], WASHES.includes(surface) ? body : picture);
      return marks.flatMap((mark) => {
        // The mark is laid on the finished ground, not on the picture, so translucent text takes
        // on the colour of the surface it sits on.
        const found = contrast(over(theme.colors[mark], ground), ground);
        // The unrounded ratio is compared, so 4.496 fails although its message reads "4.50 < 4.5".
        // An empty array vanishes in `flatMap`, which leaves just the failures.
        return found < minimum ? [`${mark} on ${surface}: ${found.toFixed(2)} < ${minimum}`] : [];
      });
    }),
  );
}

it.each([
  ['dark', darkTheme],
  ['light', lightTheme],
] as const)('the colour roles keep text and controls legible on %s', (_, theme) => {
  // The body colour stands in for the picture here, so a translucent role is judged as it looks on
  // the page itself.
  const body = over(theme.colors.backgroundBody, white);
  // Comparing with an empty list makes a failed run print all the faint pairs at once, instead of
  // stopping at the first.
  expect(faults(theme, body)).toEqual([]);
  // These two are measured as marks on the body alone. In `PAIRS`, `fillLive` appears just as a
  // background for text.
  for (const role of ['fillLive', 'borderZibsCharity'] as const) {
    expect(contrast(over(theme.colors[role], body), body)).toBeGreaterThan(3);
  }
});

it('the overlay theme keeps text legible over video, even a white frame', () => {
  // White lifts a translucent dark surface to the lightest ground it can have, which is the
  // hardest case for light text.
  expect(faults(overlayTheme, white)).toEqual([]);
  // These fills are fixed colours rather than roles, so `PAIRS` can't cover them. The thinnest,
  // `opacBlack7`, turns a white frame into grey 102, on which pure white text would reach about
  // 5.74.
  for (const fill of [commonColors.opacBlack7, commonColors.opacBlack8, commonColors.opacBlack10]) {
    expect(contrast(over(overlayTheme.colors.textBase, white), over(fill, white))).toBeGreaterThan(4.5);
  }
});
