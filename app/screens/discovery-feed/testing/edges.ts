import type { FeedEdge, FeedNodeOf, StreamContent } from '../model';

const user = (n: number) => ({
  __typename: 'User' as const,
  id: `${n}`,
  login: `maker${n}`,
  displayName: `Maker ${n}`,
  primaryColorHex: null,
  adProperties: null,
  profileImageURL: null,
  broadcastSettings: { id: `${n}`, title: `Title ${n}` },
  roles: { isPartner: false, isParticipatingDJ: false },
  self: { follower: null },
  channel: null,
});

const streamContent = (n: number, more: Partial<StreamContent> = {}): StreamContent => ({
  id: `s${n}`,
  viewersCount: n * 100,
  collaborationViewersCount: null,
  isDualFormat: false,
  width: 1920,
  height: 1080,
  isEncrypted: false,
  previewImageURL: null,
  previewImageURLVertical: null,
  playbackAccessToken: null,
  broadcaster: user(n),
  game: { id: '7', displayName: 'Orchard Racer', slug: 'orchard-racer' },
  freeformTags: null,
  costreamDetails: null,
  contentPolicyProperties: null,
  contentClassificationLabels: null,
  contentClassificationLabelPolicyProperties: null,
  ...more,
});

let rank = 0;

export const edgeOf = (node: FeedEdge['node'], more: Partial<FeedEdge> = {}): FeedEdge => ({
  id: `edge-${++rank}`,
  cursor: null,
  explanation: null,
  node,
  ...more,
});

export const streamEdge = (n: number, more?: Partial<StreamContent>): FeedEdge =>
  edgeOf({ __typename: 'FeedStream', content: streamContent(n, more) });

export const clipEdge = (n: number, more: Partial<FeedNodeOf<'FeedClip'>['content']> = {}): FeedEdge =>
  edgeOf({
    __typename: 'FeedClip',
    clickDestination: null,
    content: {
      id: `c${n}`,
      slug: `clip-${n}`,
      title: `Clip ${n}`,
      assets: [],
      broadcaster: user(n),
      game: null,
      ...more,
    } as FeedNodeOf<'FeedClip'>['content'],
  });

export const adEdge = (id: string): FeedEdge =>
  edgeOf({ __typename: 'FeedAd', id, adSessionID: 'a', type: 'FIRST_FEED' });
