import { perWorld, type World, type WorldUser } from '../../world';

export const CONTAINER_PATH = '/extensions/container';

export const EXTENSIONS = [
  { clientID: 'lap-counter', version: '1.0', name: 'Lap Counter', state: 'RELEASED', slot: 'panel-1' },
  // The app lets this client id open links to other sites.
  {
    clientID: 'a4ex2nrg8bpv0cjy6tmz1kwu5fia3e',
    version: '0.3',
    name: 'Pit Wall',
    state: 'IN_TEST',
    slot: 'panel-2',
  },
  { clientID: 'tyre-poll', version: '2.1', name: 'Tyre Poll', state: 'RELEASED', slot: null },
];

type Fixture = (typeof EXTENSIONS)[number];

const TOKEN_LIFETIME_SECONDS = 3600;

/** The one channel that has extensions. */
export const HOST_CHANNEL = 'orla';

/** The shared identities, each as "viewer id:installation id". */
const linksOf = perWorld(() => new Set<string>());

const installationIdOf = ({ clientID }: Fixture) => `${clientID}:${HOST_CHANNEL}`;

/** An unsigned token. The container page reads its claims, since a sandboxed frame can't query the service. */
const tokenOf = (claims: object) => ({
  jwt: `${[{ alg: 'none' }, claims].map((part) => Buffer.from(JSON.stringify(part)).toString('base64url')).join('.')}.`,
});

export function installedExtensionOf(
  fixture: Fixture,
  { world, viewer }: { world: World; viewer: WorldUser | null },
  origin: string,
) {
  const { slot, ...extension } = fixture;
  const id = installationIdOf(fixture);
  const isLinked = viewer !== null && linksOf(world).has(`${viewer.id}:${id}`);
  const token = tokenOf({
    exp: world.now() / 1000 + TOKEN_LIFETIME_SECONDS,
    extension: extension.name,
    zibsBalance: viewer?.zibsBalance,
    login: isLinked ? viewer.login : undefined,
  });
  return {
    id,
    [extension.state === 'RELEASED' ? 'token' : 'tovanToken']: token,
    installation: {
      id,
      activationConfig: { state: slot ? 'ACTIVE' : 'INACTIVE', anchor: slot && 'PANEL', slot },
      extension: {
        ...extension,
        id: `${extension.clientID}:${extension.version}`,
        iconURLs: { square100: `/images/extension/${extension.clientID}.svg` },
        views: { mobile: { viewerURL: origin + CONTAINER_PATH } },
      },
    },
  };
}

/** Returns the extension, or undefined if there is no such installation. */
export function setIdentityLink(world: World, viewer: WorldUser, installationId: string, isLinked: boolean) {
  const fixture = EXTENSIONS.find((candidate) => installationIdOf(candidate) === installationId);
  if (fixture) linksOf(world)[isLinked ? 'add' : 'delete'](`${viewer.id}:${installationId}`);
  return fixture;
}
