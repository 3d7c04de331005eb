export { banChatter, deleteChatMessage, type SanctionOutcome, unbanChatter } from './sanctions';
