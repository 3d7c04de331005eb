export { Card, CardBody, CardImage, CardImageSize } from './card';
export { SettingsCard } from './settings-card';
