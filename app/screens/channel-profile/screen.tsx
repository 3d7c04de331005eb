import { useAppNavigation, useAppRoute } from '#app/navigation';
import { ChannelProfileContent } from './content';

export function ChannelProfileScreen() {
  const navigation = useAppNavigation();
  const { key, params = {} } = useAppRoute<'ChannelProfile'>();
  // Another surface of the host is another visit, with its own tabs and tracking.
  const visit = `${params.presentedByHost === true}:${params.profileSurfaceID ?? key}`;
  return (
    <ChannelProfileContent
      key={visit}
      params={params}
      onBack={navigation.canGoBack() ? navigation.goBack : undefined}
    />
  );
}
