/*
 * Checks which picture a reused cell ends up showing when downloads answer late or out of order.
 * The fixture registers a download service that holds each answer back until Arrive supplies it,
 * so a test can call Show again in between. The service also records the names asked for.
 */
#include <gmock/gmock.h>

#include "shell/exhibits/ExhibitPicture.h"
#include "tests/support/SlowDownloads.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using Korvane::Services::GameServices;
using Korvane::Services::IDownloadService;
using testing::ElementsAre;

namespace {

class ExhibitPictureTest : public UiTest {
public:
    ExhibitPictureTest() {
        GameServices::Add<IDownloadService>(downloads);
        Open(R"(<screen><use template="exhibit_picture" id="picture" height="300"/></screen>)");
    }
    ~ExhibitPictureTest() override { GameServices::Clear(); }

    void Show(const std::string& name, bool isLocked = false) {
        Find("picture").Get<ExhibitPicture>()->Show(name, isLocked);
    }
    void Arrive(const std::string& name) {
        downloads->answered[name] = Pictures::Get(name);
        Step();
        Step();
    }
    // A visible image object without a picture does not count.
    bool ShowsAPicture() { return Find("image").IsShown() && !Find("image").Get<Image>()->GetPicture().IsEmpty(); }

    std::shared_ptr<SlowDownloads> downloads = std::make_shared<SlowDownloads>();
};

TEST_F(ExhibitPictureTest, ALatePictureIsDroppedWhenItsCellShowsSomethingElse) {
    Show("possession_coin");
    Show("holder-coin", true);
    Arrive("possession_coin");
    EXPECT_FALSE(ShowsAPicture()) << "locked meanwhile";

    Show("possession_stamp");
    Show("possession_painting");
    // The stamp's answer comes while the painting is awaited, so it is discarded and the loader
    // stays.
    Arrive("possession_stamp");
    EXPECT_FALSE(ShowsAPicture());
    EXPECT_TRUE(Find("loader").IsShown());
    Arrive("possession_painting");
    EXPECT_TRUE(ShowsAPicture());
    EXPECT_FALSE(Find("loader").IsShown());
}

TEST_F(ExhibitPictureTest, LoadsAgainOnlyForAnotherPictureOrAfterItWasLocked) {
    Show("possession_coin");
    Arrive("possession_coin");
    Show("possession_coin");
    EXPECT_THAT(downloads->asked, ElementsAre("possession_coin"));
    Show("holder-coin", true);
    // Locking made the cell forget the coin, so it asks again. No Arrive is needed, since the
    // first answer is still stored.
    Show("possession_coin");
    EXPECT_THAT(downloads->asked, ElementsAre("possession_coin", "possession_coin"));
    EXPECT_TRUE(ShowsAPicture());
}

}  // namespace
