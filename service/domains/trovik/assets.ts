/*
 * Builds the prize's pages by path: a 750-pixel still for each damage stage, numbered from 1 so
 * that HEALTHY is `Trovik_Stage1PNG.png`, and a page for each clip in the `clips` folder beside
 * this module.
 */
import { clipPage, toPaths } from '../../images/shapes';
import { svgPage } from '../../images/svg-page';
import { BREAK_CLIP, MARKER_CLIPS, prize, STAGES } from './art';

const FOLDER = '/dravenne-static-assets';
const STILL_SIZE = 750;

export const assetPages = Object.fromEntries([
  ...STAGES.map((stage, index) => [
    `${FOLDER}/Trovik_Stage${index + 1}PNG.png`,
    svgPage(STILL_SIZE, STILL_SIZE, toPaths(prize(stage, STILL_SIZE))),
  ]),
  ...[BREAK_CLIP, ...MARKER_CLIPS].map(({ file }) => [
    `${FOLDER}/${file}`,
    clipPage(new URL(`./clips/${file}`, import.meta.url)),
  ]),
]);
