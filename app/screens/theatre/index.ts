export { TheatreScreen } from './theatre-screen';
