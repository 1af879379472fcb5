/*
 * Shows the pieces in `__pieces` as a bare two-column FlashList, a baseline for scrolling through
 * the app's stock. The global must exist before the first render. The bench recognises the end of
 * the list by the footer's words.
 */
import { FlashList } from '@shopify/flash-list';
import { registerRootComponent } from 'expo';
import { Image, StyleSheet, Text, View } from 'react-native';

const renderItem = ({ item }) => (
  <View style={styles.card}>
    <Image source={{ uri: item.image }} style={styles.image} />
    <Text>{item.title}</Text>
    <Text>{item.code}</Text>
    <Text>{item.price}</Text>
  </View>
);

/** The lightest list that could show the stock. The bench injects `__pieces`. */
const App = () => (
  <FlashList
    data={globalThis.__pieces}
    numColumns={2}
    renderItem={renderItem}
    ListFooterComponent={<Text>{`All ${globalThis.__pieces.length} pieces shown`}</Text>}
  />
);

const styles = StyleSheet.create({
  card: { padding: 8 },
  image: { aspectRatio: 1 },
});

registerRootComponent(App);
