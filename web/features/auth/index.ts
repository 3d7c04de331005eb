export { PasswordForm } from './password-form';
export type { Grant } from './request-token';
