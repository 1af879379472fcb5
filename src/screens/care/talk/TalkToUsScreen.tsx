/*
 * Lists the ways to reach the shop: three fixed rows for the assistant, the support chat and the
 * store page, followed by one row for each contact channel that was read from the server. The
 * fixed rows do not depend on that request, so they show even without its data.
 */
import { useConfig } from '@/context/app';
import { capitalize } from '@/lib/text';
import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import { openLink } from '@/platform/links';
import { readContacts, type ContactButton } from '@/ui/contactChannels';
import { useLoad } from '@/ui/data/useLoad';
import { DepthRow } from '@/ui/layout/MenuRow';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useAssistantOpen } from '@/ui/navigation/tabSwitch';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';

export function TalkToUsScreen() {
  const nav = useNav();
  const leave = useBackOrMain();
  const { config, assistantName } = useConfig();
  // If the hook offers no opener, the assistant is reached through ClientChat with ai set; Support
  // Chat opens the same route without it.
  const openAssistant = useAssistantOpen() ?? (() => nav?.navigate('ClientChat', { ai: true }));
  const { data: contacts } = useLoad(() => api.floatingContact(), [], readContacts);
  // The first non-empty name wins, so without one the title reads "Talk to us".
  const firm = asText(config.app.app_name) || asText(config.branding.name) || 'us';

  return (
    <Screen title={`Talk to ${firm}`} subtitle="Chat, call or visit the boutique" onBack={leave}>
      <DepthRow
        icon="sparkles-outline"
        label={`Ask ${assistantName || 'Ovia'}`}
        sub="AI jewellery assistant"
        onPress={() => openAssistant()}
      />
      <DepthRow
        icon="chatbubbles-outline"
        label="Support Chat"
        sub="Chat with our team"
        onPress={() => nav?.navigate('ClientChat')}
      />
      <DepthRow
        icon="storefront-outline"
        label="Contact & Store"
        sub="Address, hours, phone"
        onPress={() => nav?.navigate('Contact')}
      />
      {contacts?.map((contact, index) => (
        <ChannelRow key={index} {...contact} />
      ))}
    </Screen>
  );
}

function ChannelRow({ channel, target, label, icon, color, link }: ContactButton) {
  // A row without a label shows its channel name, capitalised. The target is kept out of
  // translation.
  return (
    <DepthRow
      icon={icon}
      tint={color}
      label={label || capitalize(channel)}
      sub={target}
      translateSub={false}
      // Here WhatsApp gets the number without its plus sign.
      onPress={() => void openLink(link.replace('//wa.me/+', '//wa.me/'))}
    />
  );
}
