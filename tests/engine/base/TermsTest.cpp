// Texts by language, number and hook.
#include <gtest/gtest.h>
#include <unicode/locid.h>

#include "engine/base/text/Terms.h"
#include "tests/TestFolder.h"

namespace Engine {
class TermsTest : public testing::Test {
 protected:
  void SetUp() override {
    SpeakOnDevice("de_AT");
    folder.Write("languages.json", R"({ "English": "en", "German": "de", "Spanish": "es", "Polish": "pl" })");
    folder.Write("Store.json", R"({
      // Comments may stand here.
      "ADD": "Add",
      "OWNED": { "English": "Owned", "German": "Im Besitz" },
      "HELLO": "Hello {0}",
      "DAYS": { "English": { "Zero": "today", "One": "{VALUE} day", "Plural": "{VALUE} days" },
                "Polish": { "One": "{VALUE} dzień", "Few": "{VALUE} dni", "Many": "{VALUE} dni!" } },
      "CARDS": { "One": "a card", "Plural": "cards" },
      "BROKEN": { "Klingon": "nuqneH" },
    })");
    folder.Write("Arena/Store.json", R"({ "ADD": "Join" })");
    folder.Write("Torn.json", "{ \"A\": ");
    Terms::Load(folder.Path);
  }
  void TearDown() override {
    Terms::Finish = nullptr;
    Culture::Use(Culture::Invariant());
  }

  static void SpeakOnDevice(const char* locale) {
    UErrorCode error = U_ZERO_ERROR;
    icu::Locale::setDefault(icu::Locale(locale), error);
  }

  const TestFolder folder;
};

TEST_F(TermsTest, TranslatesAndFallsBackOnTheFirstLanguage) {
  EXPECT_EQ(Terms::GetLanguage(), "German");
  EXPECT_EQ(Terms::Translate("Store/OWNED"), "Im Besitz");
  EXPECT_EQ(Terms::Translate("Store/OWNED", "English"), "Owned");
  EXPECT_EQ(Terms::Translate("Store/ADD"), "Add");
  EXPECT_EQ(Terms::Translate("Arena/Store/ADD"), "Join");
  EXPECT_FALSE(Terms::Has("Store/BROKEN"));
  EXPECT_EQ(Terms::Translate("Store/NONE"), "");
  EXPECT_EQ(Terms::All().size(), 6u);

  Terms::Replace("Store/ADD", "German", Terms::Raw("Store/OWNED"));
  EXPECT_EQ(Terms::Translate("Store/ADD"), "Im Besitz");
  EXPECT_EQ(Terms::Translate("Store/ADD", "Spanish"), "Add");
}

TEST_F(TermsTest, ChoosesTheFormByTheLanguagesRules) {
  const struct {
    const char* Language;
    int Number;
    const char* Text;
  } cases[] = {{"English", 0, "today"},   {"English", 1, "1 day"}, {"English", 2, "2 days"},
               {"English", -1, "-1 day"}, {"German", 1, "1 day"},  {"Polish", 1, "1 dzień"},
               {"Polish", 3, "3 dni"},    {"Polish", 5, "5 dni!"}, {"Polish", 22, "22 dni"}};
  for (const auto& [language, number, text] : cases) {
    Terms::SetLanguage(language);
    EXPECT_EQ(Terms::Plural("Store/DAYS", number), text) << language;
  }
  EXPECT_EQ(Terms::Raw("Store/CARDS"), "[tlp_One]a card[tlp_Plural]cards");
  EXPECT_EQ(Terms::Translate("Store/CARDS"), "cards");
  EXPECT_EQ(Terms::Plural("Store/ADD", 3), "Add");
}

TEST_F(TermsTest, TellsOfAnotherLanguageOnceAndTakesItsCulture) {
  struct Counter : Object {
    void Count() { ++Times; }
    int Times = 0;
  };
  auto* counter = new Counter;
  Terms::LanguageChanged.Add(counter, &Counter::Count);
  for (const char* language : {"German", "spanish", "Spanish", "Klingon"}) Terms::SetLanguage(language);
  EXPECT_EQ(counter->Times, 1);
  EXPECT_EQ(Terms::GetLanguage(), "Spanish");
  EXPECT_EQ(Format("{0}", 0.5), "0,5");
  counter->Destroy();

  SpeakOnDevice("ja_JP");
  EXPECT_EQ(Terms::GetDeviceLanguage(), "");
  EXPECT_EQ(Terms::NameDeviceLanguage(), "Japanese");
  EXPECT_EQ(Terms::GetLanguageCode(), "es");
}

TEST_F(TermsTest, FinishesWhatWidgetsShow) {
  EXPECT_EQ(Terms::Finished("Store/HELLO", {"Ada"}), "Hello Ada");
  EXPECT_EQ(Terms::Finished("Store/NONE", {}), "Store/NONE");
  Terms::Finish = [](const std::string& text, const FormatArguments&) { return text + "!"; };
  EXPECT_EQ(Terms::Finished("Store/ADD", {}), "Add!");
}
}  // namespace Engine
