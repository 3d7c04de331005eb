import type { CreateServicePart } from '../part';

export const createPushPart: CreateServicePart = () => ({});
