export { useZelvaneExpandRequest } from './expand-request';
export { GET_ONGOING_ZELVANE_QUERY } from './query';
export { ZelvaneHighlightService } from './service';
