import { randomUUID } from 'node:crypto';
import { perWorld, type World, type WorldUser } from '../../world';

export const OUTCOMES = ['pass', 'fail', 'error'] as const;
type Outcome = (typeof OUTCOMES)[number];

/** All signed-out visitors count as one person, with the id null. */
type PersonId = string | null;

const stateOf = perWorld(() => ({
  workflows: new Map<string, { personId: PersonId; outcome?: Outcome }>(),
  verified: new Set<PersonId>(),
}));

const idOf = (viewer: WorldUser | null): PersonId => viewer?.id ?? null;

export const isVerified = (world: World, viewer: WorldUser | null): boolean =>
  stateOf(world).verified.has(idOf(viewer));

export const verify = (world: World, viewer: WorldUser): void => void stateOf(world).verified.add(viewer.id);

export const forgetVerifications = (world: World): void => stateOf(world).verified.clear();

/** Returns the new workflow's id. It is a secret: whoever knows it decides the outcome. */
export function startWorkflow(world: World, viewer: WorldUser | null): string {
  const id = randomUUID();
  stateOf(world).workflows.set(id, { personId: idOf(viewer) });
  return id;
}

/** Stores what was pressed on the vendor's page. Returns false for an unknown workflow or outcome. */
export function decideWorkflow(world: World, id: string, pressed: unknown): boolean {
  const workflow = stateOf(world).workflows.get(id);
  const outcome = OUTCOMES.find((known) => known === pressed);
  if (!workflow || !outcome) return false;
  workflow.outcome = outcome;
  return true;
}

/** Returns an error code, or null after a pass. Only the person who started a workflow can complete it. */
export function completeWorkflow(world: World, viewer: WorldUser | null, id: string): string | null {
  const { workflows, verified } = stateOf(world);
  const workflow = workflows.get(id);
  if (workflow?.personId !== idOf(viewer)) return 'WORKFLOW_NOT_FOUND';
  if (workflow.outcome === 'fail') return 'AGE_VERIFICATION_FAILED';
  if (workflow.outcome !== 'pass') return 'WORKFLOW_INCONCLUSIVE';
  verified.add(workflow.personId);
  return null;
}
