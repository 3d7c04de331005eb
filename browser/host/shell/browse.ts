import { HOST_EVENTS, HOST_NAVIGATION_MODULE, hostNavigation } from '#app/host';
import { element } from '../../element';
import type { SurfaceProps } from '../../surface';
import { emitHostEvent, playHostModule } from '../registry';
import { askService } from '../service';
import { mountPage, note, showLoaded } from './page';
import { BROWSE_CATEGORY, TAG_LIST } from './screens';
import type { Stack } from './stack';
import { getLocalisation, localised, messages } from './texts';

const details = {
  viewers: {
    id: 'CategoryHeader.viewers',
    defaultMessage: '{count, plural, one {{short} viewer} other {{short} viewers}}',
  },
  noStreams: { id: 'HostTagList.empty', defaultMessage: 'Nobody is live with this tag.' },
};

const SLUG = /^[a-z0-9-]+$/;

const CATEGORIES_QUERY =
  'query HostCategories { games { edges { node { slug name boxArtURL viewersCount } } } }';
const STREAMS_QUERY = `query HostStreams { streams { edges { node {
  title previewImageURL broadcaster { login displayName } freeformTags { name } game { tags { name: tagName } }
} } } }`;

type Connection<Node> = { edges: { node: Node }[] };
type Tags = { name: string }[];

interface Category {
  slug: string;
  name: string;
  boxArtURL: string;
  viewersCount: number;
}

interface Stream {
  title: string;
  previewImageURL: string;
  broadcaster: { login: string; displayName: string };
  freeformTags: Tags;
  game: { tags: Tags };
}

function tile(onclick: () => void, src: string, title: string, detail: string) {
  const image = element('img', { src, alt: '', loading: 'lazy' });
  return element(
    'button',
    { type: 'button', className: 'shell-tile', onclick },
    image,
    element('b', {}, element('bdi', {}, title)),
    element('span', {}, element('bdi', {}, detail)),
  );
}

/** The Browse tab: a grid of all categories, the most watched first. */
export function mountDirectory(layer: HTMLElement): void {
  void showLoaded(mountPage(layer, localised(messages.browse)).body, async () => {
    const { games } = await askService<{ games: Connection<Category> }>(CATEGORIES_QUERY);
    const { formatMessage, formatNumber } = await getLocalisation();
    const tiles = games.edges.map(({ node: { slug, name, boxArtURL, viewersCount } }) =>
      tile(
        () => hostNavigation.openCategory(slug),
        boxArtURL,
        name,
        formatMessage(details.viewers, { count: viewersCount, short: formatNumber(viewersCount) }),
      ),
    );
    return [element('div', { className: 'shell-grid' }, ...tiles)];
  });
}

/** The live channels that have a tag, on their stream or on its category. */
export function mountTagList(props: SurfaceProps, layer: HTMLElement, onClose: () => void): () => void {
  const tag = String(props.tag);
  const hasTag = ({ freeformTags, game }: Stream) =>
    [...freeformTags, ...game.tags].some(({ name }) => name.toLowerCase() === tag.toLowerCase());
  void showLoaded(mountPage(layer, tag, onClose).body, async () => {
    const { streams } = await askService<{ streams: Connection<Stream> }>(STREAMS_QUERY);
    const tiles = streams.edges
      .map(({ node }) => node)
      .filter(hasTag)
      .map(({ broadcaster, previewImageURL, title }) =>
        tile(
          () => hostNavigation.openChannel(broadcaster.login),
          previewImageURL,
          broadcaster.displayName,
          title,
        ),
      );
    return [
      tiles.length > 0
        ? element('div', { className: 'shell-grid shell-streams' }, ...tiles)
        : note(localised(details.noStreams)),
    ];
  });
  return () => layer.replaceChildren();
}

export function playBrowse(stack: Stack, showDirectory: () => void): void {
  stack.subscribe(() => {
    const screens = stack.screens();
    for (const screen of screens.filter(({ name }) => name === BROWSE_CATEGORY)) {
      const { categorySurfaceID } = screen.props;
      emitHostEvent(HOST_EVENTS.browseCategoryState, {
        categorySurfaceID,
        visible: screen === screens.at(-1),
      });
    }
  });
  const openTag = (tag: string) => stack.push({ name: TAG_LIST, props: { tag } });
  playHostModule(HOST_NAVIGATION_MODULE, {
    // Some callers only have the category's name.
    openCategory: (category: string) =>
      stack.push({
        name: BROWSE_CATEGORY,
        props: {
          [SLUG.test(category) ? 'categorySlug' : 'categoryName']: category,
          categorySurfaceID: crypto.randomUUID(),
        },
      }),
    dismissBrowseCategory() {
      const topmost = stack.screens().findLast(({ name }) => name === BROWSE_CATEGORY);
      if (topmost) stack.remove(topmost);
    },
    openDirectory() {
      showDirectory();
      stack.show([]);
    },
    openTag,
    openCategoryTag: openTag,
  });
}
