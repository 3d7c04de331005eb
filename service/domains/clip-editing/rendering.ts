import { perWorld, renderClip, type World, type WorldClip } from '../../world';

export const RENDER_OUTCOMES = ['done', 'failed', 'never'] as const;

interface Rendering {
  outcome: (typeof RENDER_OUTCOMES)[number];
  seconds: number;
}

/** How the renderings that start from now on end, and after how long. */
export const renderSettingsOf = perWorld((): Rendering => ({ outcome: 'done', seconds: 5 }));

const stateOf = perWorld(() => ({
  running: new Map<WorldClip, Rendering & { startedAt: number }>(),
  lastCut: 0,
}));

export function startRendering(world: World, clip: WorldClip, rendering = renderSettingsOf(world)): void {
  for (const asset of clip.assets) asset.creationState = 'CREATING';
  stateOf(world).running.set(clip, { ...rendering, startedAt: world.now() });
}

/** A new clip exists before its files. */
export function startFirstRendering(world: World, clip: WorldClip): void {
  startRendering(world, clip, { outcome: 'done', seconds: 1 });
  for (const asset of clip.assets) Object.assign(asset, { videoQualities: [], downloadQualities: [] });
}

/** Ends a clip's rendering if its time has come. Called on every read, so it needs no timer. */
export function settleRendering(world: World, clip: WorldClip): void {
  const state = stateOf(world);
  const rendering = state.running.get(clip);
  if (!rendering || rendering.outcome === 'never') return;
  if (world.now() < rendering.startedAt + rendering.seconds * 1000) return;
  state.running.delete(clip);
  const shapes = clip.assets.map(({ type }) => type);
  if (rendering.outcome === 'done') renderClip(clip, shapes, ++state.lastCut);
  else for (const asset of clip.assets) asset.creationState = 'FAILED';
}
