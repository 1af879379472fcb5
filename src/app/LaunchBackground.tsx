import { StyleSheet } from 'react-native';

import { View } from '@/ui/View';

/** Matches the native splash screen's colour until the app can render. */
export const LaunchBackground = () => <View style={styles.background} />;

const styles = StyleSheet.create({ background: { flex: 1, backgroundColor: '#0B1F1A' } });
