import type { Domain } from '../../part';

export const clips: Domain = {
  title: 'Clips',
  seed(world) {
    const withGuests = [...world.clips.values()].find(({ title }) => title === 'Caller seven');
    if (withGuests)
      withGuests.stagemateGuests = ['marlow', 'juniper'].flatMap((login) => world.userByLogin(login) ?? []);
    const juniper = world.userByLogin('juniper');
    if (!juniper) return;
    juniper.clipsSettings = {
      isClipsCreationEnabled: true,
      isViewerExportsEnabled: false,
      isViewerExportingEnabled: false,
    };
    juniper.editorLogins = ['ben'];
  },
  resolvers: {
    Mutation: { modifyLastUpdatedRoleOnClip: (_source, { input }) => ({ slug: input.slug }) },
  },
  flags: { 'pemmaro-clips-mdf-scrubbar': true },
  thingsToTry: [
    {
      title: 'Swipe through clips',
      hint: 'Tap to pause, hold an edge for double speed, drag the bar, switch to landscape.',
      path: '/?tab=clips',
    },
    {
      title: 'Download or export a clip',
      hint: 'Tap Share. Only Juniper and her editor, ben, may export her clips.',
      path: '/?tab=clips',
    },
    {
      title: 'A clip’s token expires',
      hint: 'Wait ten seconds, then swipe on or download: the token is renewed.',
      path: '/?tab=clips',
      before: [['clip-token-life', { seconds: 10 }]],
    },
  ],
};
