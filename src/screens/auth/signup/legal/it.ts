/**
 * Holds the Italian terms and privacy policy under the same two export names as the other
 * languages, so legalText can pick either by kind once the language is "it". Only the number, dot
 * and space at the start of a title matter to sectionsOf, so the words after them can be
 * translated freely: "6. Responsabilità" is recognised like any other title. The strings are
 * template literals, which lets the many Italian apostrophes stand unescaped; a backtick or a
 * dollar sign before a brace would need escaping.
 */
export const TERMS = `Benvenuto in Q&V Diamond Jewellery. Creando un account accetti queste condizioni.

1. Il tuo account
L'account è riservato a chi acquista da noi e si attiva dopo la nostra approvazione. Fornisci dati veri e tieni la password per te: ciò che viene fatto con il tuo account vale come fatto da te. Avvisaci subito se pensi che qualcun altro lo stia usando.

2. Ordini e prezzi
I prezzi che vedi sono quelli validi per il tuo account e seguono le quotazioni di metalli, pietre e valute. Una richiesta, una prenotazione o un ordine inviato dall'app è una proposta. Diventa vincolante per entrambe le parti quando la confermiamo, al prezzo indicato nella conferma.

3. Prodotti
La maggior parte dei gioielli è fatta a mano. Pesi, misure e dettagli delle pietre sono indicati con la precisione con cui sono stati misurati; sullo schermo i colori possono apparire diversi. Se un gioiello ha il certificato di un laboratorio, è quel certificato a descriverne le pietre.

4. Pagamenti
Si paga come indicato nella conferma o nella fattura. L'app non riceve pagamenti e non conserva dati di carte. I gioielli restano di nostra proprietà fino al saldo completo.

5. Resi
Controlla i gioielli quando arrivano e segnalaci subito tutto ciò che non corrisponde all'ordine. Se e come un gioiello possa essere reso o cambiato fa parte di quanto concordiamo per il tuo ordine; restano validi i diritti che la legge ti riconosce.

6. Responsabilità
Q&V risponde di ciò che vende come previsto dalla legge. Ci impegniamo perché l'app funzioni e mostri dati corretti, ma non possiamo garantire che sia sempre disponibile o priva di errori.

Se qualcosa non è chiaro, la nostra assistenza ti aiuterà volentieri.`;

/**
 * For the fourth block after the opening, sectionsOf gives the title "4. Sicurezza" and the
 * paragraph that begins "Ciò che mantiene" as its text. The last sentence has no number, so its
 * title is empty and it is drawn without a heading. The test compares only the numbers of the
 * titles and looks for the firm name in the opening, so it would not notice a statement that is
 * missing or differs from the English notice; the meaning has to be compared by hand when either
 * text changes. The firm name stands without an article, so another name fits the sentence.
 */
export const PRIVACY = `Q&V Diamond Jewellery ha cura di ciò che le affidi. Questa informativa spiega che cosa l'app conserva sul tuo dispositivo, che cosa invia e perché.

1. Le informazioni che raccogliamo
Quando ti registri: nome, email, numero di cellulare e password. Quando accedi: l'ora, il tipo di dispositivo e, solo se hai permesso all'app di usare la posizione, dove ti trovi. Quando usi l'app: i gioielli che salvi, le tue richieste, gli ordini, gli appuntamenti e i messaggi, con le immagini e le registrazioni che aggiungi.

2. Come le usiamo
Per farti accedere, mostrarti i tuoi prezzi, gestire richieste e ordini, risponderti e, se lo permetti, inviarti notifiche. L'elenco dei tuoi accessi ti aiuta a capire se qualcun altro usa il tuo account.

3. Condivisione
Ciò che invii arriva ai nostri server, dove può vederlo il personale che ti segue. Gli stessi server traducono i testi che l'app non ha nella tua lingua. Gli altri ricevono solo ciò che serve al loro compito, come il corriere che consegna un pacco o il servizio che porta le notifiche sul tuo telefono. Non vendiamo le tue informazioni.

4. Sicurezza
Ciò che mantiene aperto il tuo accesso si trova nella memoria protetta del dispositivo. Lì si trova anche una breve scheda su di te, con nome, contatti e numero dell'account, perché l'app possa riconoscerti anche senza connessione. Entrambi vengono eliminati quando esci. Se attivi l'accesso con l'impronta o con il volto, in quella memoria resta altro anche dopo l'uscita: una chiave del tuo account e, per il volto, una sua foto e la tua password. Puoi eliminare il volto dalla schermata di accesso; cancellando i dati dell'app nelle impostazioni del dispositivo elimini tutto. Sul dispositivo restano anche l'aspetto e la lingua scelti, le ultime ricerche, gli elenchi iniziati e copie delle pagine del negozio per quando manca la connessione; una parte vi rimane anche dopo l'uscita.

5. I tuoi diritti
Nell'app puoi vedere e correggere i tuoi dati, cambiare la password ed eliminare l'account. Per gli altri diritti previsti dalla legge, come ricevere una copia delle tue informazioni, scrivi alla nostra assistenza.

6. Cookie e statistiche
L'app non usa cookie pubblicitari. Il modo in cui la usi viene registrato solo dopo il tuo consenso, che puoi revocare in qualsiasi momento. Quando qualcosa nell'app non funziona, invia una segnalazione con il numero del tuo account, ma senza password, messaggi o contatti.

Creando un account accetti che Q&V usi le tue informazioni come descritto in questa informativa.`;
