import { StyleSheet } from 'react-native';

import { View } from '@/ui/View';

/** What stands before the app does, in the colour of the launch picture. */
export const LaunchBackground = () => <View style={styles.ground} />;

const styles = StyleSheet.create({ ground: { flex: 1, backgroundColor: '#0B1F1A' } });
