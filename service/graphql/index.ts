import type { CreateServicePart } from '../part';

export const createGraphQLPart: CreateServicePart = () => ({});
