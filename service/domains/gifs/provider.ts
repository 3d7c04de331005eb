/*
 * Plays the GIF provider over HTTP: one handler lists GIFs for both trending and search, another
 * draws the pictures. `pictureOf` makes the listed addresses, and `sendGifMessage` compares
 * against it, so the two stay in step.
 */
import { send, sendJson } from '../../http';
import type { Page } from '../../part';
import { drawGif, GIFS, type Gif, gifWithId, RATINGS } from './catalogue';
import { gifStateOf } from './state';

const MEDIA_PATH = '/gif-media/';

/** The address of a GIF's picture, as the provider lists it. */
export const pictureOf = ({ id }: Gif, origin: string): string => `${origin}${MEDIA_PATH}${id}.gif`;

function toItem(gif: Gif, origin: string) {
  const { id, title, width, height, isBroken } = gif;
  const url = pictureOf(gif, origin);
  return {
    id,
    title,
    images: {
      fixed_width: { url, width: isBroken ? '0' : String(width), height: String(height) },
      fixed_width_still: { url: url.replace(/\.gif$/, '_s.gif') },
      original: { url },
    },
  };
}

const list: Page = ({ response, url: { searchParams } }, { world, origin }) => {
  const state = gifStateOf(world);
  // Checked before the failures, so a request with a wrong key doesn't use one up.
  if (searchParams.get('api_key') !== state.apiKey) return sendJson(response, { message: 'Bad key' }, 401);
  if (state.failures > 0) {
    state.failures--;
    return sendJson(response, { message: 'Too many requests' }, 429);
  }
  // Without `q` this is a single empty word, which every title includes, so trending lists
  // everything allowed.
  const words = (searchParams.get('q') ?? '').toLowerCase().split(/\s+/);
  // "pg" allows g and pg. An unknown rating has index -1, so the slice is empty and nothing is
  // listed.
  const allowed = RATINGS.slice(0, RATINGS.indexOf(searchParams.get('rating') ?? 'g') + 1);
  const offset = Number(searchParams.get('offset'));
  const data = GIFS.filter((gif) => allowed.includes(gif.rating))
    .filter((gif) => words.every((word) => gif.title.includes(word)))
    .slice(offset, offset + Number(searchParams.get('limit') ?? 25))
    .map((gif) => toItem(gif, origin()));
  return sendJson(response, { data });
};

const media: Page = ({ response, url }) => {
  // The id can't hold an underscore, so `spinning-blue-cat_s.gif` splits into the id and the mark
  // of a still.
  const [, id = '', still] = /([a-z-]+)(_s)?\.gif$/.exec(url.pathname) ?? [];
  const gif = gifWithId(id);
  return gif ? send(response, 200, 'image/svg+xml', drawGif(gif, !still)) : false;
};

/** The outside GIF provider. */
export const pages = { '/v1/gifs/trending': list, '/v1/gifs/search': list, [MEDIA_PATH]: media };
