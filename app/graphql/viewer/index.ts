export * from './blocked-users';
export * from './current-user';
export * from './geo-country';
