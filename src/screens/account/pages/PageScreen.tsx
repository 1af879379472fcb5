import { use, useState } from 'react';
import { StyleSheet } from 'react-native';

import { editionSite } from '@/config/site';
import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import { statusOf } from '@/net/storefront/core';
import { openLink } from '@/platform/links';
import { useStyles, useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Card } from '@/ui/layout/Card';
import { MenuRow } from '@/ui/layout/MenuRow';
import { Screen } from '@/ui/layout/Screen';
import { HtmlFrame } from '@/ui/media/HtmlFrame';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { htmlDoc, LINK_MESSAGE } from './htmlDoc';
import { nextHeight, readPage, readPageList, type ContentPage } from './page';
import { Notice } from '../kit/blocks';
import { accountStyles } from '../kit/styles';

export function PageScreen(params: ScreenProps<'Page'>) {
  const slug = asText(params.slug);
  return slug ? <SinglePage key={slug} slug={slug} /> : <PageList />;
}

function PageList() {
  const nav = useNav();
  const shared = useStyles(accountStyles);
  const { data: pages, state, reload } = useLoad(api.pages, [], readPageList);
  return (
    <Screen title="Information" subtitle="Policies, guides & more" related="account" active="Page">
      {state ? (
        <FeedbackState state={state} onRetry={reload} />
      ) : pages.length ? (
        <Card style={shared.list}>
          {pages.map(({ slug, title }, index) => (
            <MenuRow
              key={slug}
              icon="document-text-outline"
              label={title}
              last={index === pages.length - 1}
              onPress={() => nav?.navigate('Page', { slug })}
            />
          ))}
        </Card>
      ) : (
        <Notice icon={{ name: 'document-text-outline' }} text="No information pages available." />
      )}
    </Screen>
  );
}

/** A missing page is a result, not a failure that a retry could mend. */
async function fetchPage(slug: string) {
  const response = await api.page(slug);
  return statusOf(response) === 404 ? {} : response;
}

function SinglePage({ slug }: { slug: string }) {
  const shared = useStyles(accountStyles);
  const { data: page, state, reload } = useLoad(() => fetchPage(slug), [slug], readPage);
  return (
    <Screen title={page?.title || 'Page'} style={shared.content}>
      {state ? (
        <FeedbackState state={state} onRetry={reload} />
      ) : page ? (
        <Article {...page} />
      ) : (
        <Notice icon={{ name: 'alert-circle-outline' }} text="This page could not be found." />
      )}
    </Screen>
  );
}

function Article({ eyebrow, title, lead, body }: ContentPage) {
  const nav = useNav();
  const theme = useTheme();
  // The web view itself adds the phone's text size.
  const { scale } = use(DisplayPrefsContext);
  const shared = useStyles(accountStyles);
  const [height, setHeight] = useState(220);
  const handleMessage = (message: string) => {
    if (!message.startsWith(LINK_MESSAGE))
      return setHeight((current) => nextHeight(current, message));
    const link = message.slice(LINK_MESSAGE.length);
    void openLink(/^\/(?!\/)/.test(link) ? editionSite() + link : link);
  };
  return (
    <>
      <View style={styles.heading}>
        {eyebrow ? (
          <Text variant="overline" style={shared.accent}>
            {eyebrow}
          </Text>
        ) : null}
        <Text tone="ink" style={styles.title}>
          {title}
        </Text>
        {lead ? (
          <Text variant="body" tone="sub">
            {lead}
          </Text>
        ) : null}
      </View>
      <Card>
        {body ? (
          <HtmlFrame
            html={htmlDoc(body, theme, scale)}
            title={title || 'Page'}
            scrollEnabled={false}
            onMessage={handleMessage}
            style={{ height }}
          />
        ) : (
          <Text variant="body" tone="sub">
            No content.
          </Text>
        )}
      </Card>
      <Card style={shared.list}>
        <MenuRow
          last
          icon="chatbubble-ellipses-outline"
          label="Need help? Contact us"
          onPress={() => nav?.navigate('Contact')}
        />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  heading: { gap: 6 },
  title: { fontFamily: 'PlayfairDisplay_700Bold', fontSize: 26, lineHeight: 34 },
});
