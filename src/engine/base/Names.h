#pragma once

/// The layers above the engine use its names without a prefix.
namespace Engine {}

namespace Korvane {
using namespace Engine;
}
namespace Velloria {
using namespace Engine;
}
namespace Grindlefoss {
using namespace Engine;
}
namespace Platform {
using namespace Engine;
}
