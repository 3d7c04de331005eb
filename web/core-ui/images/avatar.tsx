import { clsx } from 'clsx';
import { SourceIconAccount } from '../icons';
import { toCssLength } from '../theme';
import { FallibleImage } from './fallible-image';
import styles from './images.module.css';

export interface AvatarProps {
  alt: string;
  /** The picture's width and height in CSS pixels. */
  size: number;
  src?: string | null;
  /** The user's login. Its initial shows while the picture loads or fails; without a login, a silhouette shows. */
  userLogin?: string;
}

/** A round profile picture. */
export function Avatar({ alt, size, src, userLogin }: AvatarProps) {
  const length = toCssLength(size);
  return (
    <span
      className={clsx('vx-avatar', styles.avatar)}
      style={{ width: length, height: length, fontSize: toCssLength(size * 0.4) }}
    >
      <span aria-hidden className={styles.initial}>
        {userLogin ? userLogin.charAt(0) : <SourceIconAccount size={size / 2} />}
      </span>
      <FallibleImage src={src || undefined} alt={alt} />
    </span>
  );
}
