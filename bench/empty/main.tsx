import { AppRegistry, Text } from 'react-native';

// The least that the toolkit can draw.
AppRegistry.registerComponent('Empty', () => () => <Text>Empty</Text>);
AppRegistry.runApplication('Empty', { rootTag: document.getElementById('root') });
