#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Binder.h"

namespace Engine {

/// Base of the classes that layout files name as `component`. `Bind` runs once, before `OnCreated`, when the whole file
/// is built; it finds the parts by their ids:
///
///     void ShopBusinessView::Bind(Binder& find) {
///         BusinessProfileViewBase::Bind(find);
///         find("stage", stage);
///         find("openNewPoints", _openNewPoints);
///     }
class View : public Component {
public:
    virtual void Bind(Binder& /*find*/) {}
};

}  // namespace Engine
