import { createChatPart } from './chat';
import { createGraphQLPart } from './graphql';
import { createMediaPart } from './media';
import type { CreateServicePart } from './part';
import { createPushPart } from './push';

/** In the order in which they are asked. */
export const parts: CreateServicePart[] = [
  createGraphQLPart,
  createMediaPart,
  createPushPart,
  createChatPart,
];
