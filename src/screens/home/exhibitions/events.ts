/*
 * Turns the server's untyped fairs into display texts and ready-made links. A missing contact
 * detail leaves its link empty.
 */
import { mediaUrl } from '@/config/media';
import { encodeComponent } from '@/lib/uri';
import { asList, asRecord, firstText } from '@/net/reading';

/**
 * The phone keeps digits only, as wa.me needs: '+91 22-555' becomes 9122555. Encoding the email
 * also escapes its '@', so the first '%40' is turned back.
 */
function readEvent(value: unknown) {
  const event = asRecord(value);
  const phone = firstText(event, 'contact_whatsapp').replace(/\D/g, '');
  const email = firstText(event, 'contact_email');
  return {
    title: firstText(event, 'title'),
    image: mediaUrl(firstText(event, 'image_url', 'image')),
    dates: firstText(event, 'date_text'),
    venue: firstText(event, 'venue'),
    booth: firstText(event, 'booth'),
    whatsAppUrl: phone && `https://wa.me/${phone}`,
    // Encoded, or the address could add a `?bcc=` of its own.
    emailUrl: email && `mailto:${encodeComponent(email).replace('%40', '@')}`,
    directionsUrl: firstText(event, 'map_url', 'link_url'),
    pageUrl: firstText(event, 'link_url'),
  };
}

export type ExhibitionEvent = ReturnType<typeof readEvent>;

/**
 * The result has both lists even when the response lacks one.
 */
export function readExhibitions(response: unknown) {
  const { upcoming, past } = asRecord(response);
  return { upcoming: asList(upcoming, readEvent), past: asList(past, readEvent) };
}
