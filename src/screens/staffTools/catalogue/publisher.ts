/** Turns a selection into a PDF, saves it on the device, and opens, prints or shares it. */
import { userHash } from '@/context/access/savedRecords';
import { sameUser } from '@/context/session/session';
import { htmlToPdf, printPdf } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { errorText } from '@/lib/errors';
import { createStore } from '@/lib/store';
import { counted } from '@/lib/text';
import { showAlert } from '@/platform/alerts';

import { buildHtml, type Letterhead } from './page';
import {
  catalogueFile,
  deleteCatalogue,
  listCatalogues,
  saveCatalogue,
  type CatalogueContent,
  type SavedCatalogue,
} from './savedCatalogues';

/**
 * 'download' and 'send' take the same path in deliver and differ only in whether sharing is
 * preferred.
 */
export type DeliveryMode = 'download' | 'print' | 'send';

async function deliver(uri: string, mode: DeliveryMode, brand: string) {
  if (mode === 'print') return printPdf(uri);
  const name = `${brand} catalogue`;
  const outcome = await saveOrShare(uri, { name, dialogTitle: name, preferShare: mode === 'send' });
  // An outcome that is ok but was not saved gets no alert.
  if (!outcome.ok) showAlert('Catalogue', outcome.message || 'The catalogue could not be saved.');
  else if (outcome.where === 'saved') showAlert('Saved', `${outcome.filename} saved.`);
}

/**
 * Needs only the content and letterhead, so it serves new catalogues and saved records alike.
 */
const render = async (content: CatalogueContent, letterhead: Letterhead) =>
  htmlToPdf(await buildHtml(content.items, { ...content, ...letterhead }));

/**
 * One piece lends its name; otherwise the title is a count such as '3 pieces'.
 */
const titleOf = ({ items }: CatalogueContent) =>
  items.length === 1 ? items[0]?.name : counted(items.length, 'piece');

export function createPublisher() {
  const state = createStore({ isBusy: false, saved: [] as SavedCatalogue[] });
  const loadSaved = async () => state.patch({ saved: await listCatalogues() });

  /** Busy only until the file is ready: opening it resolves when the viewer is closed. */
  async function publish(
    getFile: () => Promise<string>,
    mode: DeliveryMode,
    brand: string,
    failure: string,
  ) {
    // No await separates this check from raising the flag, so a second press can't start a
    // parallel build.
    if (state.get().isBusy) return;
    // Taken before any waiting, so the later checks compare with the user who pressed the button.
    const isSameUser = sameUser();
    state.patch({ isBusy: true });
    try {
      // finally lowers the flag on failure too; otherwise the buttons would stay disabled.
      const uri = await getFile().finally(() => state.patch({ isBusy: false }));
      if (isSameUser()) await deliver(uri, mode, brand);
    } catch (error) {
      // Catches delivery errors as well as those from getFile. After a change of user, the failure
      // stays silent.
      if (isSameUser()) showAlert('Catalogue', `${failure}: ${errorText(error)}`);
    }
  }

  return {
    state,
    loadSaved,
    build(getContent: () => Promise<CatalogueContent>, letterhead: Letterhead, mode: DeliveryMode) {
      // Somebody else may have signed in by the time it is built.
      const savedBy = userHash();
      const getFile = async () => {
        const content = await getContent();
        const uri = await render(content, letterhead);
        // The record is saved and the list reloaded before delivery, so the catalogue is kept even
        // if printing or sharing fails.
        await saveCatalogue({ ...content, title: titleOf(content), uri, savedBy });
        await loadSaved();
        // Returns the rendered file and not the stored copy, so delivery works even when no copy
        // could be made.
        return uri;
      };
      void publish(getFile, mode, letterhead.brand, 'Could not build the catalogue');
    },
    openSaved(record: SavedCatalogue, letterhead: Letterhead, mode: DeliveryMode) {
      // If the stored PDF is gone, it is rendered again from the record's items with the current
      // letterhead. That new file is not added to the record.
      const getFile = async () => (await catalogueFile(record)) || render(record, letterhead);
      void publish(getFile, mode, letterhead.brand, 'Could not open that catalogue');
    },
    // Reloads after the delete, so the state shows what is really stored.
    remove: ({ id }: SavedCatalogue) => deleteCatalogue(id).then(loadSaved),
  };
}
