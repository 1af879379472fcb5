/*
 * Shows the firm's logo, an ornament and the name as one centred block. Logo is exported too, for
 * a place that needs the image without the name.
 */
import logo from '@assets/logo.png';
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';

import { useConfig } from '@/context/app';
import { Ornament } from '@/ui/layout/Ornament';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Hands over the configured logo together with the bundled image as its fallback.
 */
export function Logo({ style }: { style: StyleProp<ImageStyle> }) {
  const { config } = useConfig();
  return <BrandLogo uri={config.branding.logo} fallback={logo} style={style} />;
}

interface BrandProps {
  name: string;
  translate?: boolean;
  logoStyle: StyleProp<ImageStyle>;
}

/** The firm's logo and name, above a form. */
export function Brand({ name, translate, logoStyle }: BrandProps) {
  return (
    <View style={styles.brand}>
      <Logo style={logoStyle} />
      <Ornament style={styles.ornament} />
      <Text
        variant="caption"
        tone="primary"
        weight="600"
        translate={translate}
        style={[styles.name, LATIN.test(name) && styles.spaced]}
      >
        {name}
      </Text>
    </View>
  );
}

/** Letter spacing would break up the joined letters of other scripts. */
const LATIN = /^[ -\u024f]*$/;

/**
 * The spaced style needs every character of the name to lie between the space and U+024F: 'Café'
 * gets the wide spacing, while one Hindi letter is enough to drop it.
 */
const styles = StyleSheet.create({
  brand: { alignItems: 'center' },
  ornament: { marginTop: 8, marginBottom: 8 },
  name: { textAlign: 'center' },
  spaced: { letterSpacing: 3.4 },
});
