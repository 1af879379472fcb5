/*
 * Lays out a line of text and a link that wrap together on narrow screens.
 */
import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';
import { TextLink } from '@/ui/buttons/TextLink';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';

interface PromptProps {
  text: string;
  link: string;
  onPress: () => void;
  theme?: AppTheme;
}

/** A question followed by a link: "Already have an account? Sign In". */
export function Prompt({ text, link, onPress, theme }: PromptProps) {
  // Read even when `theme` is given, because a hook must run on every render. The text falls back
  // to it.
  const current = useTheme();
  return (
    <HStack wrap justify="center" style={{ columnGap: 5 }}>
      <Text variant="body" style={{ color: (theme ?? current).sub }}>
        {text}
      </Text>
      <TextLink title={link} onPress={onPress} theme={theme} />
    </HStack>
  );
}
