export * from './geo-country';
export * from './identity';
export * from './roles';
