import type { CreateServicePart } from '../part';

export const createMediaPart: CreateServicePart = () => ({});
