import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { FormMessage } from '@/ui/forms/FormMessage';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { HStack } from '@/ui/layout/HStack';
import { Dialog } from '@/ui/overlays/Dialog';
import { View } from '@/ui/View';

import { Choice } from './Choice';
import { PresetGroups } from './PresetGroups';
import { ShapePicker } from './ShapePicker';
import { ThemePreview } from './ThemePreview';
import { PRESET_COLOURS, useAppearanceDraft } from './useAppearanceDraft';
import { Section } from '../kit/Section';
import type { PickerProps } from '../pickers/types';

const MODES = [
  ['light', 'Light'],
  ['dark', 'Dark'],
  ['system', 'System'],
] as const;
const DOCKS = [
  ['glass', 'Glass'],
  ['classic', 'Classic'],
] as const;
const SCALE_STEP = 0.05;

type Editing = Pick<ReturnType<typeof useAppearanceDraft>, 'draft' | 'change'>;

interface ThemePickerProps extends PickerProps {
  /** The opener's own settings, placed after the reset button. */
  renderAdditionalSettings?: (editing: Editing & { T: AppTheme }) => ReactNode;
}

/** Previews each change across the app; only "Apply" persists it. */
export function ThemePicker({ renderAdditionalSettings, ...props }: ThemePickerProps) {
  const theme = useTheme();
  const { presetName, onPrimary } = theme;
  const { draft, error, saving, change, reset, apply, dismiss } = useAppearanceDraft(props);
  const footer = (
    <View style={styles.footer}>
      <FormMessage text={error} />
      <HStack gap={10} align="stretch">
        <Choice label="Cancel" onPress={dismiss} style={styles.half} />
        <ActionButton
          title="Apply"
          accessibilityLabel={saving ? 'Saving appearance' : 'Apply appearance'}
          textColor={onPrimary}
          loading={saving}
          onPress={apply}
          style={styles.half}
        />
      </HStack>
    </View>
  );
  return (
    <Dialog
      visible={props.visible}
      title="Appearance"
      subtitle="Preview changes, then apply to this device."
      closeLabel="Cancel appearance preview"
      locked={saving}
      width={520}
      footer={footer}
      onClose={dismiss}
      style={styles.content}
    >
      <Section title="BRIGHTNESS">
        <HStack wrap gap={8}>
          {MODES.map(([mode, label]) => (
            <Choice
              key={mode}
              label={label}
              selected={draft.mode === mode}
              onPress={() => change({ mode })}
            />
          ))}
        </HStack>
      </Section>
      <Section title={`CURRENT PREVIEW · ${presetName}`}>
        <ThemePreview />
      </Section>
      <PresetGroups
        value={draft.preset}
        onChange={(preset) => change({ preset, ...PRESET_COLOURS })}
      />
      <SwitchRow
        label="Reduced effects"
        sub="Also follows device reduced motion."
        value={draft.reducedEffects}
        onChange={(reducedEffects) => change({ reducedEffects })}
      />
      <Section title={`TEXT SIZE · ${Math.round(draft.scale * 100)}%`}>
        <HStack wrap gap={8}>
          <Choice label="Smaller" onPress={() => change({ scale: draft.scale - SCALE_STEP })} />
          <Choice label="Default" onPress={() => change({ scale: 1 })} />
          <Choice label="Larger" onPress={() => change({ scale: draft.scale + SCALE_STEP })} />
        </HStack>
      </Section>
      <Section title="CORNERS">
        <ShapePicker value={draft.shape} onChange={(shape) => change({ shape })} />
      </Section>
      <Section title="DOCK">
        <HStack gap={8}>
          {DOCKS.map(([dock, label]) => (
            <Choice
              key={dock}
              label={label}
              selected={draft.dock === dock}
              onPress={() => change({ dock })}
              style={styles.half}
            />
          ))}
        </HStack>
      </Section>
      <Choice label="Reset preview to default" onPress={reset} />
      {renderAdditionalSettings?.({ draft, change, T: theme })}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  content: { gap: 18, paddingTop: 10 },
  footer: { gap: 10 },
  half: { flex: 1 },
});
