// HelpTexts: what the help pages say, as HTML.
#pragma once
#include <array>
#include <string_view>

namespace Sandbox {
// The order counts: a language's place here is also the place of its wording in each topic, so
// "es/codes" takes wording 2. The first is the one used when a path names no language. A language
// added here needs a wording in every topic at the same place, since one left out still compiles
// and gives a page with an empty title and body.
inline constexpr std::array<std::string_view, 3> HELP_LANGUAGES{"en", "de", "es"};

// One page in all its languages. FindHelpFile and the links under each page go through the table
// below, so a new entry there is all that a new page needs, and the order of the table is the
// order of the links. The texts are views of string literals, which last as long as the program,
// so pages can be put together from them without any copy being kept.
struct HelpTopic {
  // In the table, the braces after a topic's name are those of the std::array, of the plain array
  // inside it, and then of each Wording. Leaving out a pair may shift the texts or stop the build.
  struct Wording {
    // The title stands in the page's head, in its h1 and in the links from the other pages. The
    // body follows the h1, so its own headings start at h2. Both go into the page as they are: an
    // ampersand has to be written as &amp;, and the text has to be UTF-8, as the page declares.
    // Braces do no harm, since the texts are arguments of the format and not part of it. Literals
    // in a row are joined without a space, so one of them has to bring it.
    std::string_view Title, Body;
  };

  // The last part of the page's path, and with ".jpg" that of its picture: "terms" is found at
  // /terms, /de/terms and /terms.jpg. It has to be unique, as the first match wins, and can't be a
  // language code, because "de" is read as the language before topics are looked up. It is written
  // into links unescaped, so keep to small letters and hyphens. The picture is drawn from it too,
  // not from the title.
  std::string_view Name;
  // In the order of HELP_LANGUAGES, whose size it shares. A wording too many doesn't compile.
  std::array<Wording, HELP_LANGUAGES.size()> In;
};

// The first topic is the site's front page.
inline constexpr HelpTopic HELP_TOPICS[] = {
    {"faq",
     {{{"Questions and answers",
        "<h2>How do I get cards?</h2><p>Buy packs in the store, or trade with other collectors.</p>"
        "<h2>How do I get coins?</h2><p>Tap the coins in your purse to watch a video or try an offer.</p>"},
       {"Fragen und Antworten",
        "<h2>Wie bekomme ich Karten?</h2><p>Kaufe Packs im Shop oder tausche mit anderen.</p>"
        "<h2>Wie bekomme ich Münzen?</h2><p>Tippe auf deine Münzen und sieh ein Video an.</p>"},
       {"Preguntas y respuestas",
        "<h2>¿Cómo consigo cartas?</h2><p>Compra sobres en la tienda o intercambia con otros.</p>"
        "<h2>¿Cómo consigo monedas?</h2><p>Toca tus monedas y mira un vídeo.</p>"}}}},
    {"terms",
     {{{"Terms of use",
        "<p>This is a sample: the servers that come with the app sell nothing.</p>"
        "<ol><li>Your account is yours alone.</li><li>Cards, coins and gems have no value outside the "
        "app.</li>"
        "<li>A trade that both sides have accepted is final.</li></ol>"},
       {"Nutzungsbedingungen",
        "<p>Dies ist ein Muster: Die mitgelieferten Server verkaufen nichts.</p>"
        "<ol><li>Dein Konto gehört nur dir.</li><li>Karten, Münzen und Edelsteine gelten nur in der App.</li>"
        "<li>Ein Tausch, den beide angenommen haben, ist endgültig.</li></ol>"},
       {"Condiciones de uso",
        "<p>Esto es una muestra: los servidores incluidos no venden nada.</p>"
        "<ol><li>Tu cuenta es solo tuya.</li><li>Las cartas, monedas y gemas solo valen en la app.</li>"
        "<li>Un intercambio aceptado por ambos es definitivo.</li></ol>"}}}},
    {"privacy",
     {{{"Privacy",
        "<p>The servers that come with the app run on this device. They keep in its data folder:</p>"
        "<ul><li>your name and e-mail address,</li><li>your cards, coins and gems,</li>"
        "<li>what you write and whom you follow.</li></ul><p>Delete that folder, and all of it is gone.</p>"},
       {"Datenschutz",
        "<p>Die mitgelieferten Server laufen auf diesem Gerät. Sie speichern in seinem Datenordner:</p>"
        "<ul><li>deinen Namen und deine E-Mail-Adresse,</li><li>deine Karten, Münzen und Edelsteine,</li>"
        "<li>was du schreibst und wem du folgst.</li></ul><p>Lösche den Ordner, und alles ist weg.</p>"},
       {"Privacidad",
        "<p>Los servidores incluidos funcionan en este dispositivo. Guardan en su carpeta de datos:</p>"
        "<ul><li>tu nombre y tu correo,</li><li>tus cartas, monedas y gemas,</li>"
        "<li>lo que escribes y a quién sigues.</li></ul><p>Borra esa carpeta y todo desaparece.</p>"}}}},
    {"community",
     {{{"Community rules",
        "<ul><li>Be kind, and trade fairly.</li><li>Post nothing private about others.</li></ul>"
        "<p>If somebody breaks these rules, report them from their profile.</p>"},
       {"Regeln der Gemeinschaft",
        "<ul><li>Sei freundlich und tausche fair.</li><li>Schreibe nichts Privates über andere.</li></ul>"
        "<p>Wer dagegen verstößt, den kannst du in seinem Profil melden.</p>"},
       {"Normas de la comunidad",
        "<ul><li>Sé amable e intercambia con justicia.</li><li>No publiques datos de otros.</li></ul>"
        "<p>Si alguien las incumple, denúncialo desde su perfil.</p>"}}}},
    {"report-rules",
     {{{"Reporting a collector",
        "<p>Report insults, fraud and spam. Say what happened and when. The collector isn't told who "
        "reported.</p>"},
       {"Jemanden melden",
        "<p>Melde Beleidigungen, Betrug und Spam. Schreibe, was wann geschah. Niemand erfährt, wer gemeldet "
        "hat.</p>"},
       {"Denunciar a alguien",
        "<p>Denuncia insultos, fraudes y spam. Cuenta qué pasó y cuándo. Nadie sabrá quién denunció.</p>"}}}},
    {"reset-password",
     {{{"Forgot your password?",
        "<p>Write to <a href=\"mailto:support@corvid.example\">support@corvid.example</a> from the address "
        "of your account, and tell us your user name.</p>"},
       {"Passwort vergessen?",
        "<p>Schreibe von der Adresse deines Kontos an <a href=\"mailto:support@corvid.example\">"
        "support@corvid.example</a> und nenne uns deinen Benutzernamen.</p>"},
       {"¿Olvidaste tu contraseña?",
        "<p>Escribe a <a href=\"mailto:support@corvid.example\">support@corvid.example</a> desde el correo "
        "de tu cuenta y dinos tu nombre de usuario.</p>"}}}},
    {"codes",
     {{{"Redeem a code",
        "<p>Codes are given out at events and in our letters. The servers that come with the app give none "
        "out.</p>"},
       {"Code einlösen",
        "<p>Codes gibt es bei Veranstaltungen und in Briefen. Die mitgelieferten Server geben keine "
        "aus.</p>"},
       {"Canjear un código",
        "<p>Los códigos llegan en eventos y cartas. Los servidores incluidos no reparten ninguno.</p>"}}}},
    {"delete-account",
     {{{"Delete your account",
        "<p>Your account lies in the data folder of this device: delete that folder, and it is gone. On real "
        "servers, write to <a href=\"mailto:privacy@corvid.example\">privacy@corvid.example</a>.</p>"},
       {"Konto löschen",
        "<p>Dein Konto liegt im Datenordner dieses Geräts: Lösche ihn, und es ist weg. Bei echten Servern "
        "schreibe an <a href=\"mailto:privacy@corvid.example\">privacy@corvid.example</a>.</p>"},
       {"Eliminar tu cuenta",
        "<p>Tu cuenta está en la carpeta de datos de este dispositivo: bórrala y desaparecerá. Con un "
        "servidor real, escribe a "
        "<a href=\"mailto:privacy@corvid.example\">privacy@corvid.example</a>.</p>"}}}},
    {"apps",
     {{{"Our apps", "<p>Tide and Summit: two worlds of cards, one way to collect them.</p>"},
       {"Unsere Apps", "<p>Tide und Summit: zwei Kartenwelten, eine Art zu sammeln.</p>"},
       {"Nuestras apps", "<p>Tide y Summit: dos mundos de cartas, una forma de coleccionarlas.</p>"}}}},
    {"maintenance",
     {{{"Maintenance",
        "<p>While we work on the servers the app waits. Your cards are safe, and it goes on by itself.</p>"},
       {"Wartung",
        "<p>Solange wir an den Servern arbeiten, wartet die App. Deine Karten sind sicher, und es geht von "
        "selbst weiter.</p>"},
       {"Mantenimiento",
        "<p>Mientras trabajamos en los servidores, la app espera. Tus cartas están a salvo y seguirá "
        "sola.</p>"}}}},
};
}  // namespace Sandbox
