/*
 * Turns parsed XML elements into scene objects with boxes, widgets, components and bound views.
 * Fill sends a `use` to BuildUse, which runs a second builder on the template's file, and any
 * other element to FillElement. FillElement merges the attributes with overrides and styles, lets
 * AddWidgets and AddComponents act on them, builds the children and then binds the views, so inner
 * views are bound before outer ones. A builder carries its file, its parameters and a stack of
 * open view scopes, and a part with an id is noted in each scope that is open at that point.
 * Mistakes in a layout throw LayoutError with file and line.
 */
#include "engine/ui/LayoutBuilder.h"

#include <algorithm>
#include <cstring>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/LayoutFiles.h"
#include "engine/ui/List.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Theme.h"
#include "engine/ui/View.h"

namespace Engine {
namespace {

using Align = Arrangement::Align;
using Justify = Arrangement::Justify;
using Kind = Arrangement::Kind;

const std::initializer_list<Attributes::Choice<Align>> Aligns{{"start", Align::Start},
                                                              {"centre", Align::Centre},
                                                              {"end", Align::End},
                                                              {"stretch", Align::Stretch},
                                                              {"baseline", Align::Baseline}};

// Shares of the parent's size, with y running down: "bottom" has y 1. Equal `from` and `to` name
// one point, as in "top"; where they differ, as x does in "fill-top" from 0 to 1, they span that
// axis.
struct NamedAnchor {
    std::string_view name;
    Point from;
    Point to;
    Point pivot;
};
constexpr NamedAnchor Anchors[] = {
    {"top-left", {0, 0}, {0, 0}, {0, 0}},
    {"top", {0.5f, 0}, {0.5f, 0}, {0.5f, 0}},
    {"top-right", {1, 0}, {1, 0}, {1, 0}},
    {"left", {0, 0.5f}, {0, 0.5f}, {0, 0.5f}},
    {"centre", {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}},
    {"right", {1, 0.5f}, {1, 0.5f}, {1, 0.5f}},
    {"bottom-left", {0, 1}, {0, 1}, {0, 1}},
    {"bottom", {0.5f, 1}, {0.5f, 1}, {0.5f, 1}},
    {"bottom-right", {1, 1}, {1, 1}, {1, 1}},
    {"fill", {0, 0}, {1, 1}, {0.5f, 0.5f}},
    {"fill-top", {0, 0}, {1, 0}, {0.5f, 0}},
    {"fill-bottom", {0, 1}, {1, 1}, {0.5f, 1}},
    {"fill-left", {0, 0}, {0, 1}, {0, 0.5f}},
    {"fill-right", {1, 0}, {1, 1}, {1, 0.5f}},
};

bool HasPanel(const Attributes& attributes) {
    return attributes.Has("fill") || attributes.Has("border") || attributes.Has("shadow");
}

// The order decides what wins: a named anchor brings its own pivot, so `pivot` is read after it,
// and `free` comes after the anchor so that it has the last word on leaving the layout.
void ReadAnchor(Attributes& from, Box& box, bool isInLayout) {
    std::string name;
    if (from.Has("anchor") && from.Take("anchor", name)) {
        const auto found = std::find_if(std::begin(Anchors), std::end(Anchors),
                                        [&](const NamedAnchor& each) { return each.name == name; });
        if (found != std::end(Anchors)) {
            box.SetAnchors(found->from, found->to);
            box.SetPivot(found->pivot);
        } else {
            // No name matched, so the same attribute is read again as a point. This way leaves the
            // pivot alone.
            Point at;
            from.Take("anchor", at);
            box.SetAnchor(at);
        }
        // A parent that arranges its children would place this one itself, so an anchor takes it
        // out of the arrangement.
        if (isInLayout) box.SetIgnoresLayout(true);
    }
    bool ignores = false;
    if (from.Take("free", ignores)) box.SetIgnoresLayout(ignores);
    Point point;
    if (from.Take("pivot", point)) box.SetPivot(point);
    if (from.Take("offset", point)) box.SetOffset(point);
    Insets edges;
    if (from.Take("edges", edges)) box.SetEdges(edges);
}

void ReadSize(Attributes& from, Box& box) {
    float length = 0;
    if (from.Take("width", length)) box.SetWidth(length);
    if (from.Take("height", length)) box.SetHeight(length);
    if (from.Take("aspect", length)) box.SetAspect(length);
    Size least;
    const bool hasLeastWidth = from.Take("min-width", least.width);
    // The Take stands left of `||` so that min-height is read even when min-width was given; the
    // other way round it would be skipped. The maximum below works the same way, with Auto for the
    // side that is not given.
    if (from.Take("min-height", least.height) || hasLeastWidth) box.SetMinimum(least);
    Size most{Box::Auto, Box::Auto};
    const bool hasMostWidth = from.Take("max-width", most.width);
    if (from.Take("max-height", most.height) || hasMostWidth) box.SetMaximum(most);
    if (from.Take("grow", length)) box.SetGrow(length);
    int span = 1;
    if (from.Take("span", span)) box.SetSpan(span);
    Insets margin;
    if (from.Take("margin", margin)) box.SetMargin(margin);
    Align align = Align::Stretch;
    if (from.Take("place", align, Aligns)) box.SetAlign(align);
}

void ReadLook(Attributes& from, Box& box) {
    float number = 0;
    bool flag = false;
    ThemeColour colour = Colour();
    if (from.Take("opacity", number)) box.SetOpacity(number);
    if (from.Take("scale", number)) box.SetScale(number);
    if (from.Take("rotate", number)) box.SetRotation(number);
    Corners corners;
    const bool isRound = from.Take("clip-radius", corners);
    // A radius alone turns clipping on, and it does so even beside clip="false", because either
    // one is enough.
    if (from.Take("clip", flag) || isRound) box.SetClips(flag || isRound, corners);
    if (from.Take("solid", flag)) box.SetSolid(flag);
    if (from.Take("takes-input", flag)) box.SetTakesInput(flag);
    if (from.Take("kind", colour)) box.SetKind(colour);
    if (from.Take("ink", colour)) box.SetInk(colour);
}

/// Like the padding, it belongs to what holds the children.
void ReadSafeEdges(Attributes& from, Box& inner) {
    std::string edges;
    if (!from.Take("safe", edges)) return;
    inner.SetSafeEdges(edges.find("top") != std::string::npos, edges.find("bottom") != std::string::npos);
}

// `to` comes in with the defaults of the widget or the element, and what the layout does not give
// stays as it was.
void ReadArrangement(Attributes& from, Arrangement& to) {
    from.Take("padding", to.padding);
    // gap="8" alone sets both gaps to 8; with row-gap="4" beside it the next line turns the row
    // gap into 4. Reading them in the other order would lose the 4.
    if (from.Take("gap", to.gap)) to.rowGap = to.gap;
    from.Take("row-gap", to.rowGap);
    from.Take("columns", to.columns);
    from.Take("cell-width", to.cellWidth);
    from.Take("grow-rows", to.growsRows);
    from.Take("wrap", to.wraps);
    from.Take("align", to.align, Aligns);
    from.Take(
        "justify", to.justify,
        {{"start", Justify::Start}, {"centre", Justify::Centre}, {"end", Justify::End}, {"between", Justify::Between}});
}

/// The names in a template's braces are its parameters; other attributes of a `use` go to its first element.
bool IsParameter(const LayoutFile& file, const std::string& name) {
    const std::string open = "{" + name;
    for (std::size_t at = file.text.find(open); at != std::string::npos; at = file.text.find(open, at + 1)) {
        // The character behind the name must end it: for `title`, "{title}" and "{title|None}"
        // count, but "{title-colour}" does not. At the very end of the text this reads the
        // string's closing null, which is allowed.
        const char next = file.text[at + open.size()];
        if (next == '}' || next == '|') return true;
    }
    return false;
}

/// The list whose content the object is, or null.
List* ListOf(const SceneObject& content) {
    return content.Parent() ? content.Parent()->Get<List>() : nullptr;
}

std::vector<std::string> SplitWords(const std::string& text) {
    std::vector<std::string> words;
    for (std::size_t from = 0; from < text.size();) {
        // The last word has no space behind it, so npos is cut down to the size. Two spaces in a
        // row give an empty stretch, which the next line skips.
        const std::size_t to = std::min(text.find(' ', from), text.size());
        if (to > from) words.push_back(text.substr(from, to - from));
        from = to + 1;
    }
    return words;
}

}  // namespace

LayoutFile::LayoutFile(std::string fileName, std::string xml) : name(std::move(fileName)), text(std::move(xml)) {
    // The line ends are gathered before parsing, because the message for a parse error already
    // needs them.
    for (std::size_t at = text.find('\n'); at != std::string::npos; at = text.find('\n', at + 1))
        _lineEnds.push_back(static_cast<std::ptrdiff_t>(at));
    const pugi::xml_parse_result result = document.load_string(text.c_str());
    if (!result) throw LayoutError(PlaceAt(result.offset) + ": " + result.description());
}

std::string LayoutFile::PlaceAt(std::ptrdiff_t offset) const {
    const auto line = std::lower_bound(_lineEnds.begin(), _lineEnds.end(), offset) - _lineEnds.begin();
    return name + ":" + std::to_string(line + 1);
}

std::string LayoutFile::Place(const pugi::xml_node& node) const {
    return PlaceAt(node.offset_debug());
}

pugi::xml_node LayoutFile::Root() const {
    return document.document_element();
}

// "{title|Untitled}" gives the parameter `title`, or "Untitled" when there is none; "{title|}"
// then gives nothing, and a plain "{title}" throws.
std::string LayoutBuilder::Replace(const std::string& text, const pugi::xml_node& node) const {
    std::string result;
    std::size_t from = 0;
    while (true) {
        const std::size_t open = text.find('{', from);
        if (open == std::string::npos) return result + text.substr(from);
        const std::size_t close = text.find('}', open);
        if (close == std::string::npos) throw LayoutError(_file->Place(node) + ": a brace is not closed");
        result += text.substr(from, open - from);
        const std::string inside = text.substr(open + 1, close - open - 1);
        const std::size_t bar = inside.find('|');
        const auto given = _parameters.find(inside.substr(0, bar));
        if (given != _parameters.end()) {
            result += given->second;
        } else if (bar != std::string::npos) {
            result += inside.substr(bar + 1);
        } else {
            throw LayoutError(_file->Place(node) + ": the parameter \"" + inside + "\" is missing");
        }
        // The search goes on behind the brace in the source text, so braces inside an inserted
        // value are not replaced again.
        from = close + 1;
    }
}

// `add` keeps the first value of a name, so the order of the calls is the order of rank:
// overrides, own attributes, named styles from last to first, and the element type's own style at
// the end. With style="a b" and a `fill` in both, the one from b stays.
Attributes LayoutBuilder::ReadAttributes(const pugi::xml_node& node, const Element& element) const {
    const std::string place = _file->Place(node);
    std::vector<Attributes::Entry> entries;
    const auto add = [&](const std::string& name, const std::string& value) {
        const bool isKnown =
            std::any_of(entries.begin(), entries.end(), [&](const auto& each) { return each.name == name; });
        if (!isKnown) entries.push_back({name, value});
    };
    // The overrides meet the root and what stands right below it, which in a template is its one
    // element. Deeper elements do not see them.
    if (node == _file->Root() || node.parent() == _file->Root()) {
        for (const Attributes::Entry& entry : _overrides)
            add(entry.name, entry.value);
    }
    for (const pugi::xml_attribute& attribute : node.attributes()) {
        std::string value = Replace(attribute.value(), node);
        // An empty one is as if it were not there: a parameter that was not given.
        if (!value.empty()) add(attribute.name(), value);
    }

    // Styles named later win over earlier ones, and the element's own attributes over all.
    std::vector<std::string> styles;
    const auto named =
        std::find_if(entries.begin(), entries.end(), [](const auto& each) { return each.name == "style"; });
    // A `style` given by the `use` was added first, so it replaces the template's own list instead
    // of joining it.
    if (named != entries.end()) {
        styles = SplitWords(named->value);
        entries.erase(named);
    }
    // Put at the front, it is visited last by the reverse loop and loses to the named styles. It
    // may be absent from the theme, while an unknown named style throws.
    if (!element.style.empty() && Theme::FindStyle(element.style))
        styles.insert(styles.begin(), std::string(element.style));
    for (auto style = styles.rbegin(); style != styles.rend(); ++style) {
        const Theme::Style* found = Theme::FindStyle(*style);
        if (!found && !Theme::HasText(*style)) throw LayoutError(place + ": there is no style \"" + *style + "\"");
        // One name can be a style, a text style or both. This comes before the style's own
        // entries, so it wins over a `text-style` among them.
        if (Theme::HasText(*style)) add("text-style", *style);
        if (!found) continue;
        for (const auto& [name, value] : *found)
            add(name, value);
    }
    // Done last, because "none" has to hold its place until here: fill="none" on an element keeps
    // out the `fill` of its style and then goes itself, so HasPanel finds no fill.
    std::erase_if(entries, [](const auto& each) { return each.value == "none"; });
    return Attributes(place, std::move(entries));
}

void LayoutBuilder::NotePart(const std::string& id, SceneObject* object, std::shared_ptr<const Template> cell,
                             const std::string& place) {
    // Each open scope gets the id under its own path: with the prefixes "card/" and "", `title` is
    // noted as "card/title" in the first and as "title" in the second.
    for (const Reach& reach : _reach)
        reach.scope->parts.push_back({reach.prefix + id, object, cell, place});
}

SceneObject& LayoutBuilder::Build(const pugi::xml_node& node, SceneObject& parent, bool active) {
    // The tag serves as the name until FillElement finds an id.
    SceneObject& object = parent.AddChild(node.name(), active);
    Fill(node, object);
    return object;
}

void LayoutBuilder::Fill(const pugi::xml_node& node, SceneObject& object) {
    if (std::strcmp(node.name(), "use") == 0) {
        // An object that is filled from a `use` must have a parent, since it is dereferenced here.
        BuildUse(node, &object, *object.Parent());
    } else {
        FillElement(node, object);
    }
}

void LayoutBuilder::BuildUse(const pugi::xml_node& node, SceneObject* into, SceneObject& parent) {
    const std::string place = _file->Place(node);
    Parameters parameters;
    std::vector<Attributes::Entry> overrides;
    // The name may hold braces itself, so a parameter can choose the template.
    const std::string name = Replace(node.attribute("template").value(), node);
    const std::shared_ptr<const LayoutFile> file = LayoutFiles::Template(name, place);
    std::string id;
    for (const pugi::xml_attribute& attribute : node.attributes()) {
        const std::string key = attribute.name();
        const std::string value = Replace(attribute.value(), node);
        if (key == "template") continue;
        if (key == "id") id = value;
        if (IsParameter(*file, key)) {
            // An empty value is left out, so that the default behind `|` applies as if the
            // attribute had not been written.
            if (!value.empty()) parameters[key] = value;
        } else {
            overrides.push_back({key, value});
        }
    }
    LayoutBuilder inner(file, std::move(parameters));
    inner._overrides = std::move(overrides);
    // Points back to this builder, whose file and parameters a slot needs. That holds because the
    // inner builder does not outlive this call.
    inner._slot = {node, this};
    // The views around the `use` also note the parts inside the template.
    inner._reach = _reach;
    const pugi::xml_node root = file->Root().first_child();
    // By default pugixml drops comments and blank text while parsing, so they do not count as a
    // second node here.
    if (!root || root.next_sibling())
        throw LayoutError(file->Place(file->Root()) + ": a template has one element in it");
    try {
        if (into) {
            inner.Fill(root, *into);
        } else {
            inner.Build(root, parent);
        }
    } catch (const LayoutError& error) {
        // Each `use` on the way out adds its own place, so the message shows the whole chain from
        // the innermost template to the screen.
        throw LayoutError(std::string(error.what()) + " (used in " + place + ")");
    }
}

void LayoutBuilder::AddCell(const pugi::xml_node& node, const SceneObject& parent) {
    const std::string place = _file->Place(node);
    const std::string id = node.attribute("id").value();
    const pugi::xml_node root = node.first_child();
    if (id.empty() || !root || root.next_sibling())
        throw LayoutError(place + ": a template has an id and one element in it");
    // The cell is built later, when this builder is gone, so it keeps copies. The shared file also
    // keeps the document alive that `root` points into. Slot and scopes are not passed on: a slot
    // inside a cell throws, and the cell's ids are not noted in the views around it.
    const auto cell =
        std::make_shared<const Template>(id, [file = _file, parameters = _parameters, root](SceneObject& object) {
            LayoutBuilder(file, parameters).Fill(root, object);
        });
    // Noted before the check for a list, so a view can also find a template that stands elsewhere.
    NotePart(id, nullptr, cell, place);
    // A list shows its items with the templates that stand in it.
    List* list = ListOf(parent);
    if (!list) return;
    for (const std::string name : {"margin", "grow", "span", "anchor"}) {
        if (root.attribute(name.c_str()))
            throw LayoutError(place + ": the list places its cells, not \"" + name + "\"");
    }
    list->AddTemplate(cell, node.attribute("full-width").as_bool());
}

void LayoutBuilder::BuildChildren(const pugi::xml_node& node, SceneObject& parent) {
    for (const pugi::xml_node& child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        const std::string_view tag = child.name();
        // A slot may pass, because its content comes through this same loop with the same parent
        // and is checked there.
        if (ListOf(parent) && tag != "template" && tag != "head" && tag != "slot") {
            throw LayoutError(_file->Place(child) + ": a list holds templates and a head");
        }
        if (tag == "use") {
            BuildUse(child, nullptr, parent);
        } else if (tag == "template") {
            AddCell(child, parent);
        } else if (tag == "slot") {
            if (!_slot.outer) throw LayoutError(_file->Place(child) + ": only a template has a slot");
            // What stands inside the `use` belongs to the file that it is written in.
            LayoutBuilder outer(*_slot.outer);
            // They were meant for the first element of the outer file, not for what fills the
            // slot.
            outer._overrides.clear();
            // And to every view that has begun since: a view finds all that stands below its element.
            outer._reach.insert(outer._reach.end(), _reach.begin() + std::ssize(outer._reach), _reach.end());
            // The scopes the outer builder already had keep its prefixes, so slot content goes by
            // the path it has where it is written, without the id of the template around it.
            outer.BuildChildren(_slot.parent, parent);
        } else {
            Build(child, parent);
        }
    }
}

void LayoutBuilder::FillElement(const pugi::xml_node& node, SceneObject& object) {
    const Element* element = Element::Find(node.name());
    const std::string place = _file->Place(node);
    if (!element) throw LayoutError(place + ": there is no element <" + node.name() + ">");
    Attributes attributes = ReadAttributes(node, *element);

    std::string id;
    if (node == _file->Root()) {
        // For whoever opens the file.
        attributes.Take("name", id);
        attributes.Take("opener", id);
        // `id` only served as a spare variable. Left filled, it would pass for an id below and
        // lengthen the paths of the children.
        id.clear();
    }
    if (attributes.Take("id", id)) {
        object.SetName(id);
        // Noted before the element opens a scope of its own, so the views around it find it under
        // this id and its own view does not.
        NotePart(id, &object, nullptr, place);
    }
    std::string components;
    attributes.Take("component", components);
    bool isVisible = true;
    attributes.Take("visible", isVisible);
    Binder::Scope scope;
    scope.place = place;
    for (const Attributes::Entry& entry : attributes.Entries()) {
        if (!entry.name.starts_with("set-")) continue;
        std::string value;
        attributes.Take(entry.name, value);
        // The prefix is cut off: `set-count` is offered to the view as `count`.
        scope.values.push_back({entry.name.substr(4), value});
    }
    // Has to come before the children, because each child asks for its parent's arrangement when
    // it reads its anchor.
    SceneObject& inner = AddWidgets(*element, attributes, object);
    attributes.Finish();

    const std::vector<Component*> added = AddComponents(components, object, place);
    const std::vector<Reach> before = _reach;
    const bool isUsed =
        node.parent() == _file->Root() &&
        std::any_of(_overrides.begin(), _overrides.end(), [](const auto& each) { return each.name == "id"; });
    // An element with components, or a template given an id by its `use`, starts a new level in
    // the paths. With id="card" and a child `title`, outer views know "card/title", while card's
    // own view knows "title". Other elements with an id add no level.
    if (!id.empty() && (!added.empty() || isUsed)) {
        for (Reach& reach : _reach)
            reach.prefix += id + "/";
    }
    // The scope is a local variable, so its pointer may stay on the stack only until `before` is
    // put back after the children.
    if (!added.empty()) _reach.push_back({&scope, ""});
    BuildChildren(node, inner);
    _reach = before;
    if (element->tag == "screen") Arranger::LetContentReachEnd(object);

    // Binding waits for the children, since their ids are what fills the parts of the scope. The
    // components of one element share this scope.
    for (Component* component : added) {
        Binder binder(scope);
        if (auto* view = dynamic_cast<View*>(component)) view->Bind(binder);
    }
    for (const Binder::Scope::Value& value : scope.values) {
        if (!value.isTaken) throw LayoutError(place + ": nobody reads \"set-" + value.name + "\"");
    }
    // Only ever switches off, so a screen that was made inactive is not woken by visible="true".
    if (!isVisible) object.SetActive(false);
}

SceneObject& LayoutBuilder::AddWidgets(const Element& element, Attributes& attributes, SceneObject& object) {
    Box& box = object.GetBox();
    const Box* parent = box.Parent();
    ReadAnchor(attributes, box, parent && parent->GetArrangement().kind != Kind::Free);
    ReadSize(attributes, box);
    ReadLook(attributes, box);
    // The panel lies under everything else.
    if (HasPanel(attributes)) object.Add<Panel>().Read(attributes);
    Widget* widget = element.add ? element.add(object) : nullptr;
    if (widget) widget->Read(attributes);

    SceneObject& inner = widget ? widget->Inner() : object;
    // A widget with an inner object of its own keeps the kind and alignment set there; otherwise
    // the element type decides them. The layout's attributes come on top, and the result is
    // written back because this is a copy.
    Arrangement arrangement = inner.GetBox().GetArrangement();
    if (&inner == &object) {
        arrangement.kind = element.kind;
        arrangement.align = element.align;
    }
    // What has no children may mean something else by "align".
    const bool isLeaf = widget && &inner == &object && element.kind == Kind::Free;
    if (!isLeaf) ReadArrangement(attributes, arrangement);
    inner.GetBox().SetArrangement(arrangement);
    ReadSafeEdges(attributes, inner.GetBox());
    return inner;
}

std::vector<Component*> LayoutBuilder::AddComponents(const std::string& names, SceneObject& object,
                                                     const std::string& place) {
    std::vector<Component*> added;
    // The components are added in the order in which they are named, and FillElement binds them in
    // that order.
    for (const std::string& name : SplitWords(names)) {
        if (!ComponentTypes::Has(name)) throw LayoutError(place + ": there is no component \"" + name + "\"");
        added.push_back(&ComponentTypes::Add(name, object));
    }
    return added;
}

}  // namespace Engine
