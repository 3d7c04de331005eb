import { send } from '../../http';
import type { Page } from '../../part';

const PATH = /^\/vxr-static\/404_(?:preview|boxart)-(\d{1,4})x(\d{1,4})\.jpg$/;

/** The generic image for a video, clip or category that has none, in the size that its name asks for. */
export const missingImage: Page = ({ url, response }) => {
  const [, width, height] = PATH.exec(url.pathname) ?? [];
  if (!width) return false;
  const mark =
    '<g fill="none" stroke="#77737f" stroke-width="2" stroke-linejoin="round"><rect x="32" y="37" width="36" height="26" rx="3"/><path d="m32 58 10-10 8 8 6-5 12 9"/></g>';
  return send(
    response,
    200,
    'image/svg+xml',
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#26242b"/><svg viewBox="0 0 100 100">${mark}</svg></svg>`,
  );
};
