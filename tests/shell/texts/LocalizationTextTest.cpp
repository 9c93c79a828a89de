/*
 * Tests labels that show translated texts, using the real language files of the project. The
 * fixture starts the localization manager in English, and each label test opens a small layout,
 * changes language, key or arguments, and reads what the label shows. Manager, localiser and
 * device are global, so the destructor puts them back for the tests that follow.
 */
#include "engine/device/Device.h"
#include "engine/ui/Label.h"
#include "engine/ui/Texts.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/LocalizationText.h"
#include "tests/support/UiTest.h"

using namespace Korvane;
using namespace Korvane::Localization;

namespace {

class LocalizationTextTest : public UiTest {
protected:
    LocalizationTextTest() {
        Device::SetAssetsFolder(PROJECT_FOLDER "/assets");
        // Set before Init, so that the tests begin in English whatever the machine speaks.
        Device::SetLocale("en-US");
        LocalizationManager().Init().Forget();
    }
    ~LocalizationTextTest() override {
        LocalizationManager::Destroy();
        Texts::SetLocaliser({});
        Device::Reset();
        LocalizationManager::ChooseLanguage();
    }
    std::string Shown(std::string_view id) { return Find(id).Get<Label>()->Text(); }
    LocalizationText& Text(std::string_view id) { return *Find(id).Get<LocalizationText>(); }
};

TEST_F(LocalizationTextTest, FollowsTheLanguage) {
    Open(R"(<screen>
        <label id="fixed" text="@trade_tea"/>
        <label id="own" text="@trade_coffee" component="LocalizationText"/>
        <label id="filled" component="LocalizationText" set-key="million_compressed" set-args="5"/>
        <label id="small" component="LocalizationText" set-key="trade_honey" set-letter-case="lower"/>
    </screen>)");
    EXPECT_EQ(Shown("filled"), "5 million");
    EXPECT_EQ(Shown("small"), "honey");
    // While it is inactive the label misses the change and still says "Coffee"; it catches up when
    // it is activated again.
    Find("own").SetActive(false);
    LocalizationManager::SetLanguage("de");
    EXPECT_EQ(Shown("fixed"), "Tee");
    EXPECT_EQ(Shown("filled"), "5 Mio.");
    EXPECT_EQ(Shown("own"), "Coffee");
    Find("own").SetActive(true);
    EXPECT_EQ(Shown("own"), "Kaffee");
}

TEST_F(LocalizationTextTest, TakesKeysArgumentsAndExceptionsFromCode) {
    Open(R"(<screen><label id="text" text="as it was" component="LocalizationText"/></screen>)");
    // A component without a key leaves the label's own text alone.
    EXPECT_EQ(Shown("text"), "as it was");
    LocalizationText& text = Text("text");
    text.SetTranslationKey("million_compressed", {2});
    EXPECT_EQ(Shown("text"), "2 million");
    // The new argument replaces the 2 and is kept: the next key is set without arguments and still
    // shows 3.
    text.SetData({3});
    text.SetTranslationKey("billion_compressed");
    EXPECT_EQ(Shown("text"), "3 billion");
    // An exception replaces the text of one key in one language. It is shown as it stands, with
    // {0} unfilled.
    text.AddException("billion_compressed", {"ru", "{0} миллиарда"});
    LocalizationManager::SetLanguage("ru");
    EXPECT_EQ(Shown("text"), "{0} миллиарда");
    // An empty exception withdraws the earlier one, and the usual text returns with its argument.
    text.AddException("billion_compressed", {"ru", ""});
    EXPECT_EQ(Shown("text"), "3 млрд");
}

TEST_F(LocalizationTextTest, LanguagesGoRound) {
    // False steps backwards and true forwards, so the second call undoes the first.
    LocalizationManager::ChangeLanguage(false);
    EXPECT_EQ(LocalizationManager::Language(), "pt");
    LocalizationManager::ChangeLanguage(true);
    EXPECT_EQ(LocalizationManager::Language(), "en");
}

}  // namespace
