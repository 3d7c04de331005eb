export * from './grammar';
export * from './help';
