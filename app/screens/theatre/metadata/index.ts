export type { MetadataChannel } from './channel-metadata';
export * from './support';
export type { TheatreMetadataProps } from './theatre-metadata-card';
export { TheatreMetadataSlot } from './theatre-metadata-slot';
