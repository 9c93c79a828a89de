/*
 * Checks that the registry of services finds a service by the exact type it was added under, and
 * that adding a second one under that type hands back the first and logs it.
 */
#include "core/GameServices.h"
#include "tests/support/EngineTest.h"

using namespace Korvane;
using namespace Korvane::Services;

namespace {

struct IDownloads : IGameService {};
struct Downloads : IDownloads {
    Task<> Init() override { return Task<>::Completed(); }
};

class GameServicesTest : public EngineTest {
public:
    // The registry is static and would carry its services into the next test.
    ~GameServicesTest() override { GameServices::Clear(); }
};

TEST_F(GameServicesTest, FindsByTheExactTypeAndKeepsTheFirst) {
    EXPECT_EQ(GameServices::Get<IDownloads>(), nullptr);
    IDownloads* first = GameServices::Add<IDownloads>(std::make_shared<Downloads>());
    EXPECT_EQ(GameServices::Add<IDownloads>(std::make_shared<Downloads>()), first);
    EXPECT_EQ(GameServices::Get<IDownloads>(), first);
    // It was added as IDownloads, so its concrete class finds nothing.
    EXPECT_EQ(GameServices::Get<Downloads>(), nullptr);
    EXPECT_EQ(Messages().back(), "Already added service of type IDownloads");
}

}  // namespace
