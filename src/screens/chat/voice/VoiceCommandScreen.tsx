/*
 * Lets the user speak or type a command, look it over and confirm it before it is carried out. The
 * command center holds the phase, text, pending intent, result and error, and the screen renders
 * them and passes presses back. The screen adds what the center can't know: the list of users, the
 * navigation and the signed-in user. Leaving the screen resets the center.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { useStore } from '@/lib/store';
import { asId, asList, asRecord, asText, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';
import { getVoiceLang } from '@/screens/account';
import { authorOf } from '@/screens/care';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLoad } from '@/ui/data/useLoad';
import { Chip } from '@/ui/forms/Chip';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';

import { CaptionedCard, CommandCard, ConfirmCard, ErrorStrip } from './CommandCards';
import { createCommandCenter, HELP } from './commandCenter';
import { VOICE_SUGGESTIONS, type AppUser } from './intent';
import { MicStage } from './MicStage';

/**
 * Keeps just the id and name of each user, the two things needed to match a spoken name to a
 * person.
 */
const readUsers = ({ users }: Fields): AppUser[] =>
  asList(users, asRecord).map(({ id, name }) => ({ id: asId(id), name: asText(name) }));

/** Carries out one spoken or typed command, after the user has reviewed it. */
export function VoiceCommandScreen() {
  const nav = useNav();
  const leave = useBackOrMain();
  const { user } = useSession();
  // If this fails, spoken names stay as they were heard.
  const { data: users } = useLoad(() => api.appUsers(), [], readUsers);
  // Empty until the stored language has been read; the subtitle meanwhile says that any language
  // will do.
  const [language, setLanguage] = useState('');
  // `void` drops the promise, since React would take a returned value for the effect's cleanup
  // function.
  useEffect(() => void getVoiceLang().then(setLanguage), []);
  // Passed without parentheses, so React creates the center for the first render and keeps it
  // until the screen closes.
  const [center] = useState(createCommandCenter);
  // Does nothing on mount: the effect merely returns reset as its cleanup, which runs when the
  // screen goes away.
  useEffect(() => center.reset, [center]);
  // Error and result are shown whenever they are set, whatever the phase, whereas the pending
  // intent also needs the confirm phase. A stale intent therefore can't be confirmed later.
  const { phase, text, pending, result, error } = useStore(center.state);

  return (
    <Screen
      title="Voice Command Center"
      subtitle={language ? `Listening in ${language}` : 'Speak in any language'}
      onBack={leave}
      right={
        <IconButton
          icon="list"
          label="Tasks"
          variant="round"
          size={40}
          onPress={() => nav?.navigate('Tasks')}
          style={styles.tasks}
        />
      }
      width={560}
      style={styles.content}
    >
      <MicStage phase={phase} onPress={center.tapMic} />
      <CommandCard
        text={text}
        phase={phase}
        onChange={center.setText}
        onClear={center.reset}
        onSend={() => center.send(users)}
      />
      {error ? <ErrorStrip text={error} /> : null}
      {phase === 'confirm' && pending ? (
        <ConfirmCard
          intent={pending}
          onCancel={center.reset}
          onConfirm={() => center.confirm(nav, authorOf(user))}
        />
      ) : null}
      {result ? (
        <CaptionedCard caption="RESULT">
          <Text variant="body" translate={result === HELP}>
            {result}
          </Text>
        </CaptionedCard>
      ) : null}
      <Text variant="overline" tone="sub" style={styles.caption}>
        TRY SAYING
      </Text>
      <HStack wrap gap={8}>
        {VOICE_SUGGESTIONS.map((suggestion) => (
          <Chip
            key={suggestion}
            label={suggestion}
            // The grammar understands only the English text.
            translate={false}
            onPress={() => center.suggest(suggestion)}
          />
        ))}
      </HStack>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
  caption: { marginTop: 6 },
  tasks: { marginRight: 8 },
});
