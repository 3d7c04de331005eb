import { type ImageProps, StyleSheet, Text, View } from 'react-native';
import { commonColors, fontFamily, type Theme, useTheme } from '../theme';
import { AVATAR_COLORS } from '../theme/palette';
import { CoreImage } from './core-image';
import { useFailedPicture } from './remote-image';

/** A stable placeholder colour for a login. */
function colorFor(login: string): string {
  let sum = 0;
  for (const character of login.toLowerCase()) sum = (sum * 31 + (character.codePointAt(0) ?? 0)) % 9973;
  return AVATAR_COLORS[sum % AVATAR_COLORS.length] as string;
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  initial: { color: commonColors.white, fontFamily: fontFamily.bodySemibold, textTransform: 'uppercase' },
});

export interface AvatarProps {
  src?: string | null;
  /** The image's text for screen readers. Pass an empty string when the name is shown next to the avatar. */
  alt: string;
  userLogin?: string | null;
  size: number;
  borderRadius?: keyof Theme['radii'];
  onLoad?: () => void;
  onError?: ImageProps['onError'];
  testID?: string;
}

/** A user's profile image, or the first letter of the login when there is none. */
export function Avatar({
  src,
  alt,
  userLogin,
  size,
  borderRadius = 'rounded',
  onLoad,
  onError,
  testID,
}: AvatarProps) {
  const { colors, radii } = useTheme();
  const [failed, setFailed] = useFailedPicture();
  const picture = src && src !== failed ? src : null;
  const initial = userLogin ? String.fromCodePoint(userLogin.codePointAt(0) ?? 0) : '';
  const ground = picture || !userLogin ? colors.backgroundAlt2 : colorFor(userLogin);
  const name = alt
    ? ({ accessible: true, accessibilityRole: 'image', accessibilityLabel: alt } as const)
    : null;
  return (
    <View
      {...name}
      style={[
        styles.frame,
        { width: size, height: size, borderRadius: radii[borderRadius], backgroundColor: ground },
      ]}
      testID={testID}
    >
      {picture ? (
        <CoreImage
          src={picture}
          alt=""
          style={{ width: size, height: size }}
          onLoad={onLoad}
          onError={(event) => {
            setFailed(picture);
            onError?.(event);
          }}
        />
      ) : (
        <Text
          style={[styles.initial, { fontSize: size * 0.46, lineHeight: size }]}
          allowFontScaling={false}
          accessible={false}
          aria-hidden
        >
          {initial}
        </Text>
      )}
    </View>
  );
}
