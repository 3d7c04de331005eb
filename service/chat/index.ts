import type { CreateServicePart } from '../part';

export const createChatPart: CreateServicePart = () => ({});
