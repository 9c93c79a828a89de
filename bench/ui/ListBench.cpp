// A frame while a long list scrolls, drawn without a GPU. To reach: under 8 ms, and no more cells than fit.

#include <benchmark/benchmark.h>

#include "ListOnScreen.h"
#include "engine/ui/Label.h"
#include "engine/ui/PictureCard.h"

using namespace Engine;

namespace {

// ListOnScreen looks up the id "list", and Rows::SetCell the ids "name", "price" and "picture".
// They are used without a check, so a renamed id has to be changed in both places.
constexpr const char* Layout = R"xml(
<screen>
    <list id="list" grow="1" padding="24 48" gap="24">
        <template id="row">
            <card gap="24">
                <row gap="36">
                    <picture-card id="picture" picture="car_solano_gt" radius="picture" width="tile" height="tile"/>
                    <column grow="1">
                        <label id="name" style="heading name"/>
                        <label text="Available" style="label secondary"/>
                    </column>
                    <column align="end">
                        <label id="price" style="strong amount"/>
                        <label text="+ $6.18 (1.45 %)" style="label amount" colour="positive"/>
                    </column>
                </row>
            </card>
        </template>
    </list>
</screen>)xml";

struct Rows : Subscriber, ListSource {
    int GetItemCount() override { return 10'000; }
    void SetCell(SceneObject& cell, int index) override {
        const std::string name = "Kestrel Motors " + std::to_string(index);
        cell.Find("name")->Get<Label>()->SetText(name);
        // Spreads the amounts so that neighbouring rows show different digits: row 300 gives
        // 11,100 % 9,973 = 1,127, shown as 1127.72. The largest product, 9,999 * 37, is far within
        // an int.
        cell.Find("price")->Get<Label>()->SetText("<color=#ADB8AE>$ </color>" + std::to_string(index * 37 % 9973) +
                                                  ".72");
        cell.Find("picture")->Get<PictureCard>()->SetEntry(name);
    }
};

// The argument is the distance of one frame. At 120 simulated frames a second, 12 units make 1,440
// a second and 100 make 12,000.
void ScrollAListOf10000Rows(benchmark::State& state) {
    // Declared before the screen, so that it is destroyed after the list that reads from it.
    Rows rows;
    ListOnScreen screen(Layout, rows);
    const long before = Screen::DrawnFrames();
    for (auto _ : state)
        screen.ScrollBy(static_cast<float>(state.range(0)));
    // A step that draws nothing would look very fast, so fewer drawn frames than iterations make
    // the result an error.
    if (Screen::DrawnFrames() < before + state.iterations()) state.SkipWithError("some frames were not drawn");
    state.counters["cells"] = screen.list.CellCount();
}
// Units a frame: slowly, and flung.
BENCHMARK(ScrollAListOf10000Rows)->Arg(12)->Arg(100)->Unit(benchmark::kMillisecond);

}  // namespace
