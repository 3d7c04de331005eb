import { createAuthPart } from './auth';
import { createChatPart } from './chat';
import { createExperimentsPart } from './experiments';
import { createGraphQLPart } from './graphql';
import { createImagesPart } from './images';
import { createMediaPart } from './media';
import { createPagesPart } from './pages';
import type { CreateServicePart, Domain } from './part';
import { createPushPart } from './push';
import { createRecordsPart } from './records';

/** The transports, in the order in which they are offered a request. */
export const transports: CreateServicePart[] = [
  // Before GraphQL: analytics come to its address too.
  createRecordsPart,
  createGraphQLPart,
  createImagesPart,
  createMediaPart,
  createPushPart,
  createChatPart,
  createAuthPart,
  createExperimentsPart,
  createPagesPart,
];

export const partOf =
  ({ title, controls, createPart }: Domain): CreateServicePart =>
  (service) => ({ title, controls, ...createPart?.(service) });
