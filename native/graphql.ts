// What a client needs of the GraphQL library. The phone's bundler puts it in the library's place, for the rest is for
// servers.
export { BREAK, isSelectionNode, Kind, OperationTypeNode, parse, print, visit } from 'graphql/language';
export { valueFromASTUntyped } from 'graphql/utilities/valueFromASTUntyped';
