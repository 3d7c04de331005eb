export * from './draft-store';
export * from './geo-country';
export * from './identity';
export * from './names';
export * from './roles';
export * from './viewer-store';
