/**
 * Defines the campaigns that a channel can run, with small builders that nest rewards in groups
 * and groups in campaigns. Ids come from names and keys unless a caller overrides them, so
 * renaming a reward also changes the ids built on it. The tables are made once, when the module
 * loads, and are shared by all worlds. A viewer's progress is therefore kept elsewhere, by group
 * id, and owned rewards are recognised by being the same object as the one here.
 */
export const DAY_MS = 86_400_000;

export interface Reward {
  id: string;
  name: string;
  thumbnailURL: string;
  /**
   * `DIRECT_ENTITLEMENT` makes the whole group wait for a claim. `POOL` hands out one of the
   * rewards in `pool`.
   */
  distributionType: 'DIRECT_ENTITLEMENT' | 'BADGE' | 'POOL';
  /**
   * Checked when the reward is claimed, not while minutes are counted.
   */
  needsAccountLink?: boolean;
  pool?: { id: string; rewards: Reward[] };
  /**
   * Its presence decides whether granting the reward also grants a chat badge.
   */
  dropDetail?: { badge: { id: string; setID: string } };
}

export interface Group {
  /**
   * Progress is stored under this id, so two groups with the same one would share their progress.
   */
  id: string;
  name: string;
  type: 'WATCH' | 'SUB' | 'NIMBO';
  /** The minutes, subs or memberships that are needed, for each day if the group has `days`. */
  amount: number;
  /**
   * With `days`, either one reward for each day in order, or a single one that serves for each of
   * them.
   */
  rewards: Reward[];
  days?: number;
  track?: string;
  /**
   * If set, the group counts only while this lane is the one chosen for `track`. A track without a
   * lane restricts nothing.
   */
  lane?: string;
  /** The id of the group that must be earned first. */
  after?: string;
}

export interface Campaign {
  /**
   * Must differ between campaigns that share a key.
   */
  id: string;
  /** The campaign's name in controls. */
  key: string;
  name: string;
  brandName: string;
  /** How long the campaign still runs, in days. Negative for one that has ended. */
  daysLeft: number;
  /** Whether its groups have a progress record before the viewer has done anything. */
  isEnrolling?: boolean;
  groups: Group[];
}

/**
 * Each run of other characters becomes one hyphen, a curly apostrophe included: `Patron’s Blade`
 * gives `patron-s-blade`.
 */
const slug = (name: string) => name.toLowerCase().replace(/\W+/g, '-');

const item = (name: string, art: string, needsAccountLink = false): Reward => ({
  id: slug(name),
  name,
  thumbnailURL: `/images/drop/${art}.svg`,
  distributionType: 'DIRECT_ENTITLEMENT',
  needsAccountLink,
});

/**
 * A given id replaces only the reward's id. The chat badge still takes its ids from the name, so
 * `Cinderkit` has the set `drop-cinderkit` whatever its reward id is.
 */
const badge = (name: string, art: string, id = slug(name)): Reward => ({
  ...item(name, art),
  id,
  distributionType: 'BADGE',
  dropDetail: { badge: { id: `drop-${slug(name)}/1`, setID: `drop-${slug(name)}` } },
});

const pool = (name: string, art: string, rewards: Reward[]): Reward => ({
  ...item(name, art),
  distributionType: 'POOL',
  pool: { id: `${slug(name)}-pool`, rewards },
});

/**
 * `more` is spread last and can replace the name and the rewards, but the id still comes from
 * `reward`. The daily group is thus `dawn-stamp-group` although it is called `A Stamp a Day`.
 */
const group = (type: Group['type'], amount: number, reward: Reward, more: Partial<Group> = {}): Group => ({
  id: `${reward.id}-group`,
  name: reward.name,
  type,
  amount,
  rewards: [reward],
  ...more,
});

const campaign = (
  key: string,
  name: string,
  brandName: string,
  daysLeft: number,
  groups: Group[],
): Campaign => ({
  id: `${key}-campaign`,
  key,
  name,
  brandName,
  daysLeft,
  groups,
});

const PARTNER = 'Wisplings';
const BALLS_TRACK = 'balls#9ff135eb-d0c5-404f-8e37-bffbdcf15436';
/**
 * Marks the groups that pay only after their last day, and is also the key under which a viewer's
 * chosen lane is stored. The tests repeat the string, so the two must change together.
 */
const EVOLUTION_TRACK = 'evolutions#first-partners';

/** Each lane's three forms. The ids are those by which the app finds the form that a reward evolves from. */
const LANES = [
  [
    badge('Cinderkit', 'creature/ember-1', '60456d93-9661-11f1-9755-0a58a9feac02'),
    badge('Cinderpaw', 'creature/ember-2', '80c2625f-b3b0-11f1-b4f9-0a58a9feac02'),
    badge('Cinderhorn', 'creature/ember-3', 'c305b744-b790-11f1-9c20-0a58a9feac02'),
  ],
  [
    badge('Mosskit', 'creature/moss-1', '53c2558e-9661-11f1-8d10-0a58a9feac02'),
    badge('Mosspaw', 'creature/moss-2', '8cb4c678-b3aa-11f1-bb5f-0a58a9feac02'),
    badge('Mosshorn', 'creature/moss-3', 'b50ac496-b790-11f1-af88-0a58a9feac02'),
  ],
  [
    badge('Tidekit', 'creature/tide-1', '6fb2b2bf-9661-11f1-b7ec-0a58a9feac02'),
    badge('Tidepaw', 'creature/tide-2', 'd2bdd8bb-b790-11f1-b2a2-0a58a9feac02'),
    badge('Tidehorn', 'creature/tide-3', 'daff37ac-b790-11f1-8063-0a58a9feac02'),
  ],
] as const;

/** Campaigns that have ended and are listed in no channel. They only supply the collection's first forms. */
export const FIRST_PARTNERS: readonly Campaign[] = LANES.map(([first], index) => ({
  ...campaign('first-partner', `First Partner: ${first.name}`, PARTNER, -10, [group('WATCH', 20, first)]),
  id: `first-partner-${index + 1}`,
}));

/**
 * The campaigns made here share the key `balls`, so a control that names it reaches them together,
 * and the id tells them apart.
 */
const nightOut = (id: string, ball: Reward): Campaign => ({
  ...campaign('balls', 'Night Out', PARTNER, 12, [group('WATCH', 20, ball, { days: 3, track: BALLS_TRACK })]),
  id,
});

/**
 * Each lane yields two groups, six in all. A stage takes 20 minutes on each of three days, and the
 * third form opens only after the second. The lane is named after the first form, for example
 * `tidekit`.
 */
const evolutions = LANES.flatMap(([first, second, third]) => {
  const onLane = { days: 3, track: EVOLUTION_TRACK, lane: slug(first.name) };
  const stage = group('WATCH', 20, second, onLane);
  return [stage, group('WATCH', 20, third, { ...onLane, after: stage.id })];
});

/**
 * The index starts at 0 and the pictures at 1, so `Dawn` is `stamp/1` and `Star` is `stamp/7`.
 */
const stamps = ['Dawn', 'Reed', 'Brook', 'Ember', 'Dusk', 'Frost', 'Star'].map((name, day) =>
  badge(`${name} Stamp`, `stamp/${day + 1}`),
);

/** What a channel can run. */
export const CAMPAIGNS: readonly Campaign[] = [
  {
    ...campaign('watch', 'Harbour Days', 'Saltmarsh Tales', 2, [
      group('WATCH', 15, item('Harbour Cape', 'cape')),
      group('WATCH', 60, badge('Harbour Pilot', 'wheel')),
      group('WATCH', 120, item('Tideglass Blade', 'blade')),
    ]),
    isEnrolling: true,
  },
  {
    ...campaign('link', 'Pit Crew Week', 'Gravel Rally', 6, [
      group('WATCH', 30, item('Comet Helmet', 'helmet', true)),
    ]),
    isEnrolling: true,
  },
  {
    ...campaign('pool', 'Lucky Crates', 'Tinker Town', 9, [
      group(
        'WATCH',
        45,
        pool('Tinker Crate', 'crate', [badge('Brass Wheel', 'wheel'), badge('Tin Crown', 'crown')]),
      ),
    ]),
    isEnrolling: true,
  },
  campaign('sub', 'Patrons of the Marsh', 'Saltmarsh Tales', 9, [
    group('SUB', 1, badge('Marsh Patron', 'crown')),
    group('SUB', 3, item('Patron’s Blade', 'blade')),
  ]),
  campaign('nimbo', 'Head in the Clouds', 'Skyward Post', 14, [
    group('NIMBO', 1, badge('Cloud Courier', 'cloud')),
  ]),
  campaign('daily', 'A Stamp a Day', 'Skyward Post', 14, [
    group('WATCH', 15, badge('Dawn Stamp', 'stamp/1'), { name: 'A Stamp a Day', days: 7, rewards: stamps }),
  ]),
  nightOut(
    'f4f38331-8e23-49c8-ae88-48f690c8528e',
    pool('Night-Out Ball', 'orb', [
      badge('Sparkkit', 'creature/spark-1'),
      badge('Duskin', 'creature/dusk-1'),
    ]),
  ),
  nightOut(
    '26547ffd-3b53-474c-b9ba-766fe4dfca83',
    pool('Late Night-Out Ball', 'orb', [
      badge('Rosekin', 'creature/rose-1'),
      badge('Frostkin', 'creature/frost-1'),
    ]),
  ),
  {
    ...campaign('evolution', 'Evolutions', PARTNER, 20, evolutions),
    id: '3e7f0c98-893c-47a7-9044-1c61173b8f94',
    isEnrolling: true,
  },
];

export const isEvolution = ({ track }: Group): boolean => track === EVOLUTION_TRACK;
/**
 * One such reward is enough to make the group claimable as a whole. The rewards inside a pool
 * aren't looked at.
 */
export const isInGame = ({ rewards }: Group): boolean =>
  rewards.some(({ distributionType }) => distributionType === 'DIRECT_ENTITLEMENT');
