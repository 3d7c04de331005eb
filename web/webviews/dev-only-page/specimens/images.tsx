/*
 * Renders the same avatar in five states: live with a colour, live with a set size, not live, with
 * a picture that can't load and with none.
 */
import { UserAvatarPicture } from '#web/core-ui/images';
import { Row, type Specimens } from '../specimen';

/**
 * Spread first in each specimen, so props written after it replace the name or picture.
 */
const ORLA = { displayName: 'Orla', login: 'orla', profileImageURL: '/images/avatar/orla.svg' };

export default {
  UserAvatarPicture: () => (
    <Row>
      <UserAvatarPicture {...ORLA} isLive primaryColorHex="12B886" />
      <UserAvatarPicture {...ORLA} isLive size={40} />
      <UserAvatarPicture {...ORLA} />
      <UserAvatarPicture {...ORLA} displayName="A picture that fails" profileImageURL="data:," />
      <UserAvatarPicture {...ORLA} displayName="No picture" profileImageURL={null} size={40} />
    </Row>
  ),
} satisfies Specimens;
