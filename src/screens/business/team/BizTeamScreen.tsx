import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { wl } from '@/net/portal';
import { showAlert } from '@/platform/alerts';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Chip } from '@/ui/forms/Chip';
import { Switch } from '@/ui/forms/SwitchRow';
import { FirstRows } from '@/ui/layout/BelowFold';
import { HStack } from '@/ui/layout/HStack';
import { Avatar } from '@/ui/media/Avatar';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { NewMemberForm } from './NewMemberForm';
import { EMPTY_MEMBER, isComplete, readTeam, TEAM_ROLES } from './team';
import type { NewMember, TeamMember } from './team';
import { BizPage } from '../kit/BizPage';
import { EmptyLine, Section } from '../kit/blocks';
import { TintedText } from '../kit/controls';
import { FigureRow } from '../kit/FigureRow';
import { TINT } from '../kit/tints';
import { useBizLoad } from '../kit/useBizLoad';
import { usePortalPost } from '../kit/usePortalPost';

const MAYBE_SAVED = unconfirmed('the change', 'saved', 'at the list of members');

export function BizTeamScreen() {
  const { data: members = [], page, reload } = useBizLoad(() => wl('team'), [], readTeam);
  const [draft, setDraft] = useState<NewMember | null>(null);
  const { run, busy } = usePortalPost('team', {
    failureTitle: 'Could not save',
    unconfirmed: MAYBE_SAVED,
    onUnconfirmed: reload,
  });

  const save = async (body: object, doneText?: string) => {
    if (!(await run(body))) return;
    if (doneText) showAlert('Done', doneText);
    setDraft(null);
    void reload();
  };
  const add = (member: NewMember) =>
    isComplete(member)
      ? save(member, `${member.email} can now sign in.`)
      : showAlert('Check team details', 'Enter a name, valid email and temporary password.');

  return (
    <BizPage {...page} title="Team" subtitle="Logins for your buyers and accounts staff">
      <Section
        title={`Members (${members.length})`}
        right={
          draft ? null : (
            <Touchable
              accessibilityLabel="Add team member"
              disabled={busy}
              onPress={() => setDraft(EMPTY_MEMBER)}
              style={styles.link}
            >
              <Text variant="body" tone="primary" weight="700">
                + Add
              </Text>
            </Touchable>
          )
        }
      >
        <FirstRows name="Members" rows={members}>
          {(member) => <Member key={member.id} member={member} busy={busy} save={save} />}
        </FirstRows>
        {members.length ? null : (
          <EmptyLine text="Only you have access. Add a buyer or your accounts person." />
        )}
      </Section>
      {draft ? (
        <NewMemberForm
          member={draft}
          busy={busy}
          onChange={setDraft}
          onCancel={() => setDraft(null)}
          onSubmit={() => add(draft)}
        />
      ) : null}
    </BizPage>
  );
}

interface MemberProps {
  member: TeamMember;
  busy: boolean;
  save: (body: object, doneText?: string) => Promise<void>;
}

function Member({ member, busy, save }: MemberProps) {
  const { id, email, last_login } = member;
  const name = member.name || email;
  return (
    <View>
      <FigureRow
        left={<Avatar name={name} size={40} style={styles.avatar} />}
        title={name}
        sub={joined(email, last_login && `last in ${last_login}`)}
        action={
          <Switch
            label={`Enable access for ${name}`}
            value={!member.disabled}
            disabled={busy}
            onChange={(on) => save({ id, disabled: !on })}
          />
        }
      />
      <HStack wrap gap={8} style={styles.actions}>
        {TEAM_ROLES.map(({ role, short }) => (
          <Chip
            key={role}
            label={short}
            accessibilityLabel={`Set ${name} role to ${role}`}
            active={role === member.role}
            disabled={busy}
            onPress={() => void (role !== member.role && save({ id, role }))}
          />
        ))}
        <Touchable
          accessibilityLabel={`Remove ${name} from team`}
          disabled={busy}
          onPress={() => save({ id, remove: true }, 'Removed.')}
          style={[styles.link, styles.remove]}
        >
          <TintedText variant="label" weight="700" tint={TINT.red}>
            Remove
          </TintedText>
        </Touchable>
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  link: { justifyContent: 'center', minHeight: 44, paddingLeft: 12 },
  avatar: { marginRight: 3 },
  actions: { marginBottom: 12 },
  remove: { marginLeft: 'auto' },
});
