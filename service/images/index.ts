import { escapeHtml, send } from '../http';
import { mergeUnique } from '../merge';
import type { CreateServicePart, Drawing } from '../part';
import { clipBySlug, gameBySlug, type World, type WorldGame, type WorldUser } from '../world';
import { GLOBAL_EMOTES } from '../world/data/emotes';
import { hashOf } from '../world/random';
import { badge } from './badges';
import { cheermote } from './cheermotes';
import { colorFor, darker, lighter } from './color';
import { EMOTE_MODIFIERS } from './emote-modifiers';
import { animal, emoteFace, moodFor } from './faces';
import { isAboutPeople, scene } from './scenes';

const colorOf = (user: WorldUser): string =>
  /^#[0-9a-f]{6}$/i.test(user.chatColor) ? user.chatColor : colorFor(hashOf(user.login));

const placed = (drawing: string, x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size / 100})">${drawing}</g>`;

function avatar(user: WorldUser): Drawing {
  const color = colorOf(user);
  const hash = hashOf(user.login);
  const body = `<defs><radialGradient id="a" cy=".2" r="1"><stop offset="0" stop-color="${lighter(color, 0.1)}"/><stop offset="1" stop-color="${darker(color, 0.55)}"/></radialGradient></defs><rect width="100" height="100" fill="url(#a)"/>${placed(animal(hash, color), 11, 20, 78)}`;
  return { width: 100, height: 100, body };
}

/** A channel's preview image: its category's scene with the streamer in it. */
function picture(channel: WorldUser, game: WorldGame, seed: string, isTall: boolean): Drawing {
  const [width, height] = isTall ? [90, 160] : [160, 90];
  const [color, hash] = [colorOf(channel), hashOf(channel.login)];
  const person = animal(hash, color, moodFor(hashOf(seed)));
  const size = isTall ? 78 : 66;
  const inScene = isAboutPeople(game.slug)
    ? `<ellipse cx="${width / 2}" cy="${height + 4}" rx="${size * 0.42}" ry="${size * 0.4}" fill="${darker(color, 0.2)}"/>${placed(person, (width - size) / 2, height - size * 1.12, size)}`
    : `<g transform="translate(${width - 35} ${height - 31})"><rect width="31" height="27" rx="3" fill="${darker(color, 0.5)}" stroke="#fff" stroke-opacity=".7"/>${placed(person, 4, 4, 23)}</g>`;
  return { width, height, body: scene(game.slug, width, height, color, hashOf(seed)) + inScene };
}

/** Draws "<slug>[~<cut>]-<width>x<height>". A tiny size is blurred: scaled up, an SVG would stay sharp. */
function clipThumbnail(name: string, world: World): Drawing | null {
  const [, slug, cut = '', width, height] = /^([^~]+)(~\d+)?-(\d+)x(\d+)$/.exec(name) ?? [];
  const clip = clipBySlug(world, slug);
  if (!clip) return null;
  const drawing = picture(clip.broadcaster, clip.game, clip.slug + cut, Number(width) < Number(height));
  if (Number(width) > 100) return drawing;
  const body = `<filter id="soft"><feGaussianBlur stdDeviation="3"/></filter><g filter="url(#soft)">${drawing.body}</g>`;
  return { ...drawing, body };
}

/** Draws "<login>~<segment>": each segment shows the next category's scene. */
function storyPicture(name: string, world: World): Drawing | null {
  const [login = '', segment] = name.split('~');
  const creator = world.userByLogin(login);
  const games = [...world.games.values()];
  const game = games[(hashOf(login) + Number(segment)) % games.length];
  return creator && game ? picture(creator, game, name, true) : null;
}

function boxArt(game: WorldGame): Drawing {
  const hash = hashOf(game.slug);
  const color = colorFor(hash >>> 2);
  const lines = game.name.toUpperCase().split(' ');
  const size = Math.min(17, 104 / Math.max(...lines.map((line) => line.length)));
  const top = 142 - lines.length * size;
  const title = lines
    .map((line, index) => `<text x="48" y="${top + index * size}">${escapeHtml(line)}</text>`)
    .join('');
  const body = `${scene(game.slug, 96, 128, color, hash)}<defs><linearGradient id="t" x2="0" y2="1"><stop offset=".45" stop-opacity="0"/><stop offset="1" stop-opacity=".85"/></linearGradient></defs><rect width="96" height="128" fill="url(#t)"/><g font-family="Arial Black,Inter,sans-serif" font-weight="900" font-size="${size}" text-anchor="middle" fill="#fff" transform="translate(0 -8)">${title}</g>`;
  return { width: 96, height: 128, body };
}

/** Emotes that the app shows as illustrations, and that nobody can type. */
const ILLUSTRATIONS = [
  { id: '426170', face: 'party' },
  { id: '28087', face: 'shock' },
];

const HEART = {
  id: '9',
  body: '<path d="M50 90C18 66 5 50 5 33a23 23 0 0 1 45-7 23 23 0 0 1 45 7c0 17-13 33-45 57Z" fill="#f43f75"/>',
};

function emote(id: string, world: World): Drawing {
  if (id === HEART.id) return { width: 100, height: 100, body: HEART.body };
  const modifier = EMOTE_MODIFIERS.find(({ code }) => id.endsWith(`_${code}`));
  if (modifier) {
    const base = emote(id.slice(0, id.lastIndexOf('_')), world);
    return { ...base, body: modifier.apply(base.body) };
  }
  const own = [...GLOBAL_EMOTES, ...ILLUSTRATIONS].find((one) => one.id === id);
  const fixture = world.emotes.find((one) => one.id === id);
  const owner = fixture?.owner as WorldUser | undefined;
  const hash = hashOf(id);
  // A channel's emotes are its animal. A collection's variants bring their own `look`.
  const look =
    (fixture?.look as { hash: number; color: string } | undefined) ??
    (owner ? { hash: hashOf(owner.login), color: colorOf(owner) } : { hash, color: colorFor(hash) });
  const body = own ? emoteFace(own.face) : animal(look.hash, look.color, moodFor(hash));
  // An animal is moved down, to make room for its ears.
  return {
    width: 100,
    height: 100,
    body: `<g transform="translate(5 ${own ? 3 : 10}) scale(.9)">${body}</g>`,
  };
}

/** The image at a path, or null. Every fixture has its own, deterministic image. */
function draw(path: string, world: World): Drawing | null {
  const [root, kind = '', name = '', version = '', owner = ''] = decodeURIComponent(path).slice(1).split('/');
  if (root === 'emoticons') return emote(name, world);
  if (root === 'actions') return cheermote(path);
  if (root !== 'images') return null;

  const isTall = name.endsWith('-tall.svg');
  const id = name.replace(/(-tall)?\.svg$/, '');
  const user = world.userByLogin(id);
  const { game } = (user?.broadcastSettings ?? {}) as { game?: WorldGame };
  switch (kind) {
    case 'avatar':
      return user && avatar(user);
    case 'banner':
      return (
        user && { width: 240, height: 80, body: scene(game?.slug ?? '', 240, 80, colorOf(user), hashOf(id)) }
      );
    case 'preview':
      return user && game ? picture(user, game, id, isTall || (user.stream?.height ?? 0) > 1080) : null;
    case 'video': {
      const video = world.videos.get(id);
      return video ? picture(video.owner, video.game, id, isTall) : null;
    }
    case 'story':
      return storyPicture(id, world);
    case 'vexora-vap-video-assets-1':
      return clipThumbnail(id, world);
    case 'box-art': {
      const found = gameBySlug(world, id);
      return found ? boxArt(found) : null;
    }
    case 'badge': {
      const channel = world.userByLogin(owner.replace('.svg', ''));
      const body = badge(name, version.replace('.svg', ''), channel ? colorOf(channel) : undefined);
      return { width: 18, height: 18, body };
    }
    default:
      return null;
  }
}

/** Like a phone, the browser shows a picture that it has had at once, also without a network. */
const CACHE_CONTROL = 'max-age=60, stale-while-revalidate=86400';

/** Draws the world's avatars, previews, box art, emotes, badges and cheermotes, and the pictures of the domains. */
export const createImagesPart: CreateServicePart = ({ world, domains }) => {
  const pictures = mergeUnique(
    'kind of picture',
    domains.map((domain) => domain.pictures),
  );
  return {
    handle(_request, response, url) {
      const [, kind = '', name = ''] = /^\/images\/([^/]+)\/(.+)\.(?:svg|png)$/.exec(url.pathname) ?? [];
      const drawing = pictures.get(kind)?.(decodeURIComponent(name), world) ?? draw(url.pathname, world);
      if (!drawing) return false;
      const { width, height, body } = drawing;
      const wantedHeight = Number(url.searchParams.get('height'));
      const wanted = Number(url.searchParams.get('width')) || (wantedHeight * width) / height || width * 4;
      const size = `width="${wanted}" height="${wantedHeight || (wanted * height) / width}"`;
      const frame = `viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice"`;
      return send(
        response,
        200,
        'image/svg+xml',
        `<svg xmlns="http://www.w3.org/2000/svg" ${size} ${frame}>${body}</svg>`,
        CACHE_CONTROL,
      );
    },
  };
};
