#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/ui/ThemeColour.h"

namespace Engine {

class Button;

/// What is wrong in a layout file, and where: "ShopBusinessView.xml:12: there is no style "titel"".
class LayoutError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Finds the parts of a view in its layout file; see `View`. An id that is missing or of another type is a
/// `LayoutError` with file and line.
///
/// Ids count within their view. The parts of a `<use>` that has an id itself, or of an inner view, are found as
/// "outer/inner"; those of a `<use>` without an id stand as if they were written there. Several elements may share an
/// id that ends in "[]"; they are found together, in their order.
class Binder {
public:
    template <class T>
    void operator()(std::string_view id, T*& to) {
        to = &As<T>(Find(id));
    }
    template <class T>
    void operator()(std::string_view id, Ref<T>& to) {
        to = As<T>(Find(id));
    }
    void operator()(std::string_view id, SceneObject*& to) { to = Find(id).object; }
    void operator()(std::string_view id, Ref<SceneObject>& to) { to = Find(id).object; }
    /// A `<template id>` inside the file: cells for a list.
    void operator()(std::string_view id, std::shared_ptr<const Template>& to) { to = FindTemplate(id); }
    /// All elements of an id that ends in "[]".
    template <class T>
    void operator()(std::string_view id, std::vector<T*>& to) {
        to.clear();
        for (const Part* part : FindAll(id))
            to.push_back(&As<T>(*part));
    }
    void operator()(std::string_view id, std::vector<SceneObject*>& to);

    /// A button that the view needs for nothing but its tap: `find.OnClick("sell", this, &StockView::Sell)`, or with a
    /// function alone. Include engine/ui/Button.h.
    template <class... Listener, class Tapped = Button>
    void OnClick(std::string_view id, Listener... listener) {
        As<Tapped>(Find(id)).Clicked().Subscribe(listener...);
    }

    bool Has(std::string_view id) const;

    /// Values of the view's own that its element sets: `<screen component="X" set-slots="10">`. Without the attribute
    /// the value stays as it is.
    void Setting(std::string_view name, float& to);
    void Setting(std::string_view name, int& to);
    void Setting(std::string_view name, bool& to);
    void Setting(std::string_view name, std::string& to);
    void Setting(std::string_view name, ThemeColour& to);

    struct Part;
    struct Scope;
    explicit Binder(const Scope& scope) : _scope(scope) {}

private:
    struct Found {
        SceneObject* object = nullptr;
        const Part* part = nullptr;
    };

    Found Find(std::string_view id) const;
    std::vector<const Part*> FindAll(std::string_view id) const;
    std::shared_ptr<const Template> FindTemplate(std::string_view id) const;
    [[noreturn]] static void FailType(const Found& found, const std::type_info& wanted);
    static Found ToFound(const Part& part);

    template <class T>
    static T& As(const Found& found) {
        T* component = found.object->Get<T>();
        if (!component) FailType(found, typeid(T));
        return *component;
    }
    template <class T>
    static T& As(const Part& part) {
        return As<T>(ToFound(part));
    }

    const Scope& _scope;
};

}  // namespace Engine
