#include "engine/base/Random.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "tests/support/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> calls;

class SceneTest : public EngineTest {
public:
    SceneTest() { calls.clear(); }

    /// The calls since the last time, by component name.
    static std::vector<std::string> Calls() { return std::exchange(calls, {}); }
};

struct Witness : Component {
    explicit Witness(std::string witness = "w") : name(std::move(witness)) {}
    void OnCreated() override { Note("created"); }
    void OnShown() override { Note("shown"); }
    void OnHidden() override { Note("hidden"); }
    void OnDestroyed() override { Note("destroyed"); }
    void Note(const std::string& what) { calls.push_back(name + " " + what); }
    std::string name;
};
REGISTER_COMPONENT(Witness);

struct Worker : Witness {
    using Witness::Witness;
    void OnFirstFrame() override { Note("first"); }
    void OnLateFrame() override { Note("late"); }

protected:
    void OnFrame() override { Note("frame"); }
};

TEST_F(SceneTest, CreatedRunsAtTheFirstActivationOfTheBranch) {
    SceneObject& root = Scenes::AddRoot("root");
    SceneObject& screen = root.AddChild("screen", false);
    screen.Add<Witness>("screen");
    SceneObject& part = screen.AddChild("part");
    Witness& off = part.Add<Witness>("part");
    EXPECT_THAT(Calls(), IsEmpty());

    screen.SetActive(true);
    EXPECT_THAT(Calls(), ElementsAre("screen created", "part created", "screen shown", "part shown"));
    off.SetEnabled(false);
    EXPECT_THAT(Calls(), ElementsAre("part hidden"));
    screen.SetActive(false);
    screen.SetActive(true);
    EXPECT_THAT(Calls(), ElementsAre("screen hidden", "screen shown"));
    screen.Destroy();
    EXPECT_THAT(Calls(), ElementsAre("screen hidden"));
    const Ref<SceneObject> gone(part);
    EXPECT_TRUE(gone);
    Step();
    EXPECT_THAT(Calls(), ElementsAre("screen destroyed", "part destroyed"));
    EXPECT_FALSE(gone);
}

TEST_F(SceneTest, FrameHooksRunInOrderAndOnlyWhileShown) {
    SceneObject& root = Scenes::AddRoot("root");
    root.Add<Worker>("a");
    Step();
    EXPECT_THAT(Calls(), ElementsAre("a created", "a shown", "a first", "a frame", "a late"));
    root.SetActive(false);
    Step();
    EXPECT_THAT(Calls(), ElementsAre("a hidden"));
    root.SetActive(true);
    Step();
    EXPECT_THAT(Calls(), ElementsAre("a shown", "a frame", "a late"));
}

struct Opener : Worker {
    using Worker::Worker;
    void OnFirstFrame() override {
        Worker::OnFirstFrame();
        Object().AddChild().Add<Worker>("b");
    }
};

TEST_F(SceneTest, FirstFrameComesBeforeTheOthersAlsoForWhatAHookShows) {
    Scenes::AddRoot("root").Add<Opener>("a");
    Calls();
    Step();
    EXPECT_THAT(Calls(),
                ElementsAre("a first", "b created", "b shown", "a frame", "b first", "b frame", "a late", "b late"));
}

struct SelfRemover : Component {
    void OnFrame() override { Object().Destroy(); }
};

TEST_F(SceneTest, ObjectsMayDestroyThemselvesWhileTheFrameRuns) {
    for (int i = 0; i < 3; ++i)
        Scenes::AddRoot("root").Add<SelfRemover>();
    Scenes::AddRoot("last").Add<Worker>("w");
    Calls();
    Step();
    EXPECT_THAT(Calls(), ElementsAre("w first", "w frame", "w late"));
    EXPECT_EQ(Scenes::Roots().size(), 1u);
}

struct LastOneOut : Witness {
    using Witness::Witness;
    void OnDestroyed() override {
        Note("destroyed");
        for (const auto& each : Object().Components())
            each->Remove();
    }
};

TEST_F(SceneTest, ComponentRemovedWhileItsObjectEndsStillHearsSo) {
    SceneObject& root = Scenes::AddRoot("root");
    root.Add<LastOneOut>("a");
    root.Add<Witness>("b");
    root.Destroy();
    Calls();
    Step();
    EXPECT_THAT(Calls(), ElementsAre("a destroyed", "b destroyed"));
}

/// Does something unexpected in every hook and checks that the hooks still come in their order.
struct Restless : Component {
    static inline RandomGenerator chance{1};
    static inline int actions = 0;
    static inline int alive = 0;

    Restless() { ++alive; }
    ~Restless() override {
        --alive;
        EXPECT_EQ(wasCreated, wasDestroyed);
        EXPECT_FALSE(isOn);
    }

    void OnCreated() override {
        EXPECT_FALSE(wasCreated);
        wasCreated = true;
        Act();
    }
    void OnShown() override {
        EXPECT_TRUE(wasCreated && !wasDestroyed && !isOn);
        isOn = true;
        Act();
    }
    void OnHidden() override {
        EXPECT_TRUE(isOn);
        isOn = false;
        Act();
    }
    void OnFirstFrame() override {
        EXPECT_TRUE(isOn && !hadFirstFrame);
        hadFirstFrame = true;
        Act();
    }
    void OnFrame() override {
        EXPECT_TRUE(isOn && hadFirstFrame);
        Act();
    }
    void OnLateFrame() override {
        EXPECT_TRUE(isOn && hadFirstFrame);
        Act();
    }
    void OnDestroyed() override {
        EXPECT_TRUE(wasCreated && !wasDestroyed && !isOn);
        wasDestroyed = true;
    }

    static Routine Pass(Restless* self) {
        while (true) {
            self->Act();
            co_await NextFrame();
        }
    }

    static SceneObject& Any() {
        SceneObject* object = chance.Pick(Scenes::Roots());
        while (!object->Children().empty() && chance.Integer(0, 3) > 0)
            object = chance.Pick(object->Children()).get();
        return *object;
    }

    void Act() {
        if (actions <= 0 || Scenes::Roots().empty()) return;
        --actions;
        SceneObject& object = chance.Integer(0, 2) == 0 ? Object() : Any();
        SceneObject& other = Any();
        switch (chance.Integer(0, 11)) {
            case 0:
                return object.Destroy();
            case 1:
            case 2:
                return object.SetActive(!object.IsActive());
            case 3:
                if (!object.Contains(&other)) object.SetParent(other);
                return;
            case 4:
                if (!object.Components().empty()) chance.Pick(object.Components())->Remove();
                return;
            case 5:
                return SetEnabled(!IsEnabled());
            case 6:
                if (object.IsShown()) StopAllRoutines();
                return;
            case 7:
                if (IsShown()) StartRoutine(Pass(this));
                return;
            case 8:
                return Scenes::Load(chance.Pick(std::vector<std::size_t>{0, 1}));
            case 9:
                return object.SetSiblingIndex(0);
            default:
                object.AddChild({}, chance.Integer(0, 3) > 0).Add<Restless>();
        }
    }

    bool wasCreated = false;
    bool wasDestroyed = false;
    bool isOn = false;
    bool hadFirstFrame = false;
};
REGISTER_COMPONENT(Restless);

TEST_F(SceneTest, HooksKeepTheirOrderWhateverTheyDo) {
    const ObjectDescription part{"part", true, {"Restless"}, {{"inner", true, {"Restless", "Restless"}, {}}}};
    Scenes::Describe({{"One", {part, part, part}}, {"Two", {part, part}}});
    for (int seed = 1; seed <= 200 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        Restless::chance = RandomGenerator(static_cast<std::uint64_t>(seed));
        Restless::actions = 0;
        Scenes::LoadNow(0);
        for (int frame = 0; frame < 20; ++frame) {
            Restless::actions = 30;
            Step();
        }
        Restless::actions = 0;
        Scenes::Clear();
        EXPECT_EQ(Restless::alive, 0);
    }
}

TEST_F(SceneTest, LoadingASceneKeepsWhatSurvives) {
    Scenes::DescribeJson(R"([
        {"name": "Start", "objects": [{"name": "economy", "components": ["Witness"]}, {"name": "splash"}]},
        {"name": "Game", "objects": [{"name": "screens", "children": [{"name": "popup", "active": false}]}]}
    ])");
    Scenes::LoadNow(0);
    Scenes::Find("economy")->KeepAcrossScenes();
    EXPECT_THAT(Calls(), ElementsAre("w created", "w shown"));
    Scenes::Load(1);
    EXPECT_EQ(Scenes::Current(), 0);
    Step();
    EXPECT_EQ(Scenes::Current(), 1);
    EXPECT_THAT(Calls(), IsEmpty());
    EXPECT_TRUE(Scenes::Find("economy"));
    EXPECT_FALSE(Scenes::Find("splash"));
    EXPECT_TRUE(Scenes::Find("screens")->IsShown());
    EXPECT_FALSE(Scenes::Find("popup")->IsShown());
    EXPECT_THROW(Scenes::Load(2), std::out_of_range);
}

TEST_F(SceneTest, CopiesOfATemplateWaitForTheirData) {
    const Template row("row", [](SceneObject& object) { object.Add<Witness>("unset"); });
    SceneObject& list = Scenes::AddRoot("list");
    for (const std::string name : {"first", "second"}) {
        SceneObject& copy = row.Copy(list);
        copy.Get<Witness>()->name = name;
        copy.SetActive(true);
    }
    EXPECT_THAT(Calls(), ElementsAre("first created", "first shown", "second created", "second shown"));
}

Routine Count(std::vector<std::string>* log) {
    log->push_back("start");
    co_await NextFrame();
    log->push_back("frame");
    co_await EndOfFrame();
    log->push_back("end");
    co_await Seconds(2);
    log->push_back("game");
    co_await RealSeconds(1);
    log->push_back("real");
    co_await Until([log] { return log->size() > 5; });
    log->push_back("condition");
}

TEST_F(SceneTest, RoutineWaitsForFramesTimeAndConditions) {
    std::vector<std::string> log;
    Component& owner = Scenes::AddRoot("root").Add<Component>();
    const RoutineHandle handle = owner.StartRoutine(Count(&log));
    EXPECT_THAT(log, ElementsAre("start"));
    Step();
    EXPECT_THAT(log, ElementsAre("start", "frame", "end"));
    Clock::SetTimeScale(0.5);
    Step(2.5);
    EXPECT_EQ(log.back(), "end");
    Step(1.5);
    EXPECT_EQ(log.back(), "game");
    Step(1);
    Step();
    EXPECT_EQ(log.back(), "real");
    log.push_back("now");
    Step();
    EXPECT_EQ(log.back(), "condition");
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(SceneTest, NothingIsDrawnInTheBackground) {
    int drawn = 0;
    Event<>& drawing = FrameLoop::Phase(FramePhase::Drawing);
    const SubscriptionId counter = drawing.Subscribe([&] { ++drawn; });
    FrameLoop::Pause(true);
    Step();
    EXPECT_EQ(drawn, 0);
    FrameLoop::Pause(false);
    Step();
    EXPECT_EQ(drawn, 1);
    drawing.Unsubscribe(counter);
}

TEST_F(SceneTest, GameTimeStandsStillInTheBackground) {
    Component& owner = Scenes::AddRoot("root").Add<Component>();
    int passes = 0;
    owner.InvokeRepeating("often", 1, 1, [&] { ++passes; });
    Step(1);
    FrameLoop::Pause(true);
    Clock::Advance(TimeSpan::FromHours(8));
    FrameLoop::Pause(false);
    Step(1);
    EXPECT_EQ(passes, 2);
    EXPECT_DOUBLE_EQ(Clock::Time(), 2);
}

Routine Tick(std::vector<std::string>* log, std::string name, Component* hides) {
    while (true) {
        log->push_back(name);
        if (hides) hides->Object().SetActive(false);
        co_await NextFrame();
    }
}

TEST_F(SceneTest, RoutinesEndWithTheirObjectOrWhenStopped) {
    std::vector<std::string> log;
    SceneObject& root = Scenes::AddRoot("root");
    Component& first = root.AddChild("a").Add<Component>();
    Component& second = root.AddChild("b").Add<Component>();
    const RoutineHandle a = first.StartRoutine(Tick(&log, "a", nullptr));
    const RoutineHandle b = first.StartRoutine(Tick(&log, "b", nullptr));
    second.StartRoutine(Tick(&log, "c", &second));
    second.StopRoutine(b);
    Step();
    EXPECT_THAT(log, ElementsAre("a", "b", "c", "a"));
    root.SetActive(false);
    EXPECT_FALSE(a.IsRunning());
    ExpectLog("hidden object");
    first.StartRoutine(Tick(&log, "x", nullptr));
    root.SetActive(true);
    Step();
    EXPECT_EQ(log.size(), 4u);
}

TEST_F(SceneTest, NamedCallsRepeatUntilCancelled) {
    int once = 0;
    int often = 0;
    Component& owner = Scenes::AddRoot("root").Add<Component>();
    owner.Invoke("once", 1, [&] { ++once; });
    owner.InvokeRepeating("often", 1, 15, [&] {
        if (++often == 5) owner.CancelInvoke("often");
    });
    Step(0.5);
    EXPECT_EQ(once, 0);
    Step(0.5);
    EXPECT_EQ(once, 1);
    owner.Object().SetActive(false);
    Step(45);
    EXPECT_EQ(often, 4);
    Step(60);
    EXPECT_EQ(often, 5);
    EXPECT_EQ(once, 1);
}

}  // namespace
