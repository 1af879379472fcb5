import logo from '@assets/logo.png';
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';

import { useConfig } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Ornament } from '@/ui/layout/Ornament';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

export function Logo({ style }: { style: StyleProp<ImageStyle> }) {
  const { config } = useConfig();
  return <BrandLogo uri={config.branding.logo} fallback={logo} style={style} />;
}

interface BrandProps {
  /** Whose door this is. */
  name: string;
  translate?: boolean;
  /** Of the logo. */
  style: StyleProp<ImageStyle>;
}

/** The firm's sign above the door. */
export function Brand({ name, translate, style }: BrandProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.brand}>
      <Logo style={style} />
      <Ornament style={styles.ornament} />
      <Text translate={translate} style={[styles.name, LATIN.test(name) && styles.spaced]}>
        {name}
      </Text>
    </View>
  );
}

/** In other scripts, letters that belong together would come apart. */
const LATIN = /^[ -\u024f]*$/;

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    brand: { alignItems: 'center' },
    ornament: { marginTop: 8, marginBottom: 8 },
    name: {
      color: t.gold,
      fontSize: 11.5,
      lineHeight: 17,
      fontWeight: '600',
      textAlign: 'center',
    },
    spaced: { letterSpacing: 3.4 },
  });
