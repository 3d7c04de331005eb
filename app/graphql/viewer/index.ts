export * from './current-user';
export * from './geo-country';
