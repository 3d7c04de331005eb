/*
 * Offers the fixture extensions of one channel: their descriptions, the identity link, an icon and
 * the pages around them. A description points the app to the container page and carries a token,
 * whose claims that page reads. The link is kept in the state module and reaches the page through
 * the next token.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { sendPage } from '../../http';
import type { Domain } from '../../part';
import type { WorldUser } from '../../world';
import { WEB_VIEW_PRELUDE } from '../web-view';
import { CONTAINER_PATH, EXTENSIONS, HOST_CHANNEL, installedExtensionOf, setIdentityLink } from './state';

const ICON = `<rect width="100" height="100" fill="#1f6f5c"/>
<path d="M28 18v66" stroke="#fff" stroke-width="6" stroke-linecap="round"/>
<path d="M34 22h14v14H34zM62 22h14v14H62zM48 36h14v14H48zM34 50h14v14H34zM62 50h14v14H62z" fill="#fff"/>`;

const extensionOf = (clientId: string) => EXTENSIONS.find(({ clientID }) => clientID === clientId);

export const extensions: Domain = {
  title: 'Extensions',
  resolvers: {
    Channel: {
      // Other channels get an empty list, since an installation id is built from HOST_CHANNEL
      // alone.
      selfInstalledExtensions: ({ owner }: { owner: WorldUser }, _args, request) =>
        owner.login === HOST_CHANNEL
          ? EXTENSIONS.map((fixture) => installedExtensionOf(fixture, request, request.service.origin()))
          : [],
    },
    Mutation: {
      setExtensionIdentityLink(_source, { input }, request) {
        const { world, viewer, service } = request;
        // Null when signed out and undefined for an unknown installation; either way the payload
        // below is that empty value instead of an object.
        const fixture = viewer && setIdentityLink(world, viewer, input.installationID, input.isLinked);
        // Built after the link has changed, so the new token has the viewer's login when linked
        // and lacks it when not.
        return fixture && { installedExtension: installedExtensionOf(fixture, request, service.origin()) };
      },
    },
  },
  pictures: { extension: (name) => (extensionOf(name) ? { width: 100, height: 100, body: ICON } : null) },
  pages: {
    // The file is read on each request, so an edit to container.html shows without a restart. The
    // prelude is placed ahead of the page's own markup.
    [CONTAINER_PATH]: ({ response }) =>
      sendPage(
        response,
        'Extension',
        WEB_VIEW_PRELUDE + readFileSync(join(import.meta.dirname, 'container.html'), 'utf8'),
      ),
    '/help/extensions': ({ response }) =>
      sendPage(
        response,
        'Extensions',
        '<h1>Extensions</h1><p>Outside developers make them. Test versions are not reviewed.</p>',
      ),
    '/extensions/': ({ response, url }) => {
      // What follows the prefix is the client id: "/extensions/lap-counter" looks up
      // "lap-counter".
      const found = extensionOf(url.pathname.slice('/extensions/'.length));
      return found
        ? sendPage(response, found.name, `<h1>${found.name}</h1><p>Version ${found.version}</p>`)
        : false;
    },
  },
  thingsToTry: [
    {
      title: 'Extensions',
      hint: 'Tap the extensions icon under the video. Each button of the page asks the app for something.',
      channel: HOST_CHANNEL,
    },
    {
      title: "An extension's chat message",
      channel: HOST_CHANNEL,
      steps: [['play', { event: 'extension-message', channel: HOST_CHANNEL }]],
    },
  ],
};
