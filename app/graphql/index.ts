export { graphql } from './generated';
