/** Small controls and row parts that the business lists share. */
import { StyleSheet } from 'react-native';

import { bizImg } from '@/net/portal';
import { useTheme } from '@/theme/current';
import { legible, legibleOnWash } from '@/theme/readableOn';
import { ActionButton, type ActionButtonProps } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text, type TextProps } from '@/ui/Text';
import { Touchable, type TouchableProps } from '@/ui/Touchable';
import { View, type ViewProps } from '@/ui/View';

interface PagerProps {
  page: number;
  pages: number;
  onChange: (page: number) => void;
}

/** Hidden while there is only one page. */
export function Pager({ page, pages, onChange }: PagerProps) {
  if (pages <= 1) return null;
  const arrow = (icon: IconName, label: string, to: number, disabled: boolean) => (
    <IconButton
      variant="raised"
      size={44}
      icon={icon}
      label={label}
      disabled={disabled}
      onPress={() => onChange(to)}
      style={disabled && styles.dimmed}
    />
  );
  return (
    <HStack gap={18} justify="center" style={styles.pager}>
      {arrow('chevron-back', 'Previous page', page - 1, page <= 1)}
      <Text variant="label" translate={false}>{`${page} / ${pages}`}</Text>
      {arrow('chevron-forward', 'Next page', page + 1, page >= pages)}
    </HStack>
  );
}

interface ThumbProps {
  /** A portal image reference. */
  image: string;
  size: number;
  icon?: IconName;
}

export function Thumb({ image, size, icon = 'diamond-outline' }: ThumbProps) {
  const { primary, fill } = useTheme();
  return (
    <SafeImage
      uri={sizedImageUrl(bizImg(image), size)}
      label=""
      iconName={icon}
      iconColor={primary}
      style={[styles.thumb, { width: size, height: size, backgroundColor: fill }]}
    />
  );
}

type TintedTextProps = TextProps & { tint?: string };

/** Text in a status colour, adjusted until it is readable on a card and on a tinted background. */
export function TintedText({ tint, style, ...text }: TintedTextProps) {
  const { card } = useTheme();
  return <Text {...text} style={[style, !!tint && { color: legibleOnWash(tint, card) }]} />;
}

/** A secondary line of data. It isn't translated, and renders nothing when empty. */
export const Detail = (text: TintedTextProps) =>
  text.children ? <TintedText variant="caption" tone="sub" translate={false} {...text} /> : null;

/** The first line of a row: a design code or a document number. */
export const RowTitle = (text: TextProps) => (
  <Text variant="body" weight="700" numberOfLines={1} translate={false} {...text} />
);

/** The right-aligned column at the end of a row: an amount, pills. */
export const Trailing = (view: ViewProps) => <View {...view} style={styles.trailing} />;

/** A row of a list inside a card, with a line above it. */
export function Divided({ first, style, ...view }: ViewProps & { first?: boolean }) {
  const { borderWidth, divider } = useTheme();
  const line = { borderTopWidth: first ? 0 : borderWidth, borderTopColor: divider };
  return <View {...view} style={[styles.divided, line, style]} />;
}

export function Chevron({ expanded }: { expanded: boolean }) {
  const { faint } = useTheme();
  return <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={16} color={faint} />;
}

export const SmallButton = ({ style, ...button }: ActionButtonProps) => (
  <ActionButton hitSlop={{ top: 6, bottom: 6 }} {...button} style={[styles.small, style]} />
);

/** The secondary one of two buttons side by side. */
export function NeutralButton({ style, ...button }: ActionButtonProps) {
  const { fill, ink, line } = useTheme();
  return (
    <ActionButton color={fill} textColor={ink} {...button} style={[{ borderColor: line }, style]} />
  );
}

interface RowLinkProps extends TouchableProps {
  title: string;
  icon?: IconName;
}

/** A compact link for a row or a section's heading, with a full-size touch target. */
export function RowLink({ title, icon, ...touchable }: RowLinkProps) {
  const { primary, card } = useTheme();
  const color = legible(primary, card);
  return (
    <Touchable hitSlop={{ top: 8, bottom: 8 }} style={styles.link} {...touchable}>
      <Text variant="label" weight="700" style={{ color }}>
        {title}
      </Text>
      {icon ? <Icon name={icon} size={14} color={color} /> : null}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pager: { paddingVertical: 4 },
  dimmed: { opacity: 0.4 },
  thumb: { borderRadius: 10 },
  trailing: { marginLeft: 'auto', alignItems: 'flex-end', gap: 4 },
  divided: { paddingVertical: 10 },
  small: { minHeight: 36, gap: 6, paddingVertical: 4, paddingHorizontal: 14, borderRadius: 10 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    minHeight: 32,
  },
});
