import { createAdsPart } from './ads';
import { createAuthPart } from './auth';
import { createChatPart } from './chat';
import { createExperimentsPart } from './experiments';
import { createGraphQLPart } from './graphql';
import { createImagesPart } from './images';
import { createLifePart } from './life';
import { createMediaPart } from './media';
import { createPagePart } from './page';
import type { CreateServicePart } from './part';
import { createPushPart } from './push';
import { createRecordsPart } from './records';
import { createReportPart } from './report';

/** In the order in which they are asked. */
export const parts: CreateServicePart[] = [
  // Before GraphQL: analytics come to its address too.
  createRecordsPart,
  createGraphQLPart,
  createImagesPart,
  createMediaPart,
  createPushPart,
  createChatPart,
  createAuthPart,
  createExperimentsPart,
  createAdsPart,
  createLifePart,
  createReportPart,
  createPagePart,
];
