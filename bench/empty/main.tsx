import { AppRegistry, Text } from 'react-native';

// The smallest possible React Native app, as a baseline.
AppRegistry.registerComponent('Empty', () => () => <Text>Empty</Text>);
AppRegistry.runApplication('Empty', { rootTag: document.getElementById('root') as never, initialProps: {} });
