#pragma once

#include <vector>

#include "engine/ui/Box.h"

namespace Engine {

class ScrollView;

/// Works out what a box's `Arrangement` asks for: sizes from the children up, places from the parent down.
class Arranger {
public:
    explicit Arranger(Box& box);

    /// What the children need, padding included.
    Box::Span Width();
    float Height(float width);
    /// Gives every child its rectangle and goes on with those that changed.
    static void Place(Box& box);

    /// How much of a scroll view's end the phone's lower bar covers: nothing while something stands below the view.
    static float CoveredEnd(const ScrollView& view);
    /// What scrolls at the end of a screen runs on under the phone's lower bar, and keeps clear of it inside.
    static void LetContentReachEnd(SceneObject& screen);

private:
    struct Item {
        Box* box = nullptr;
        Box::Span width;
        Rect rect;
        float growth = 0;
    };
    struct Line {
        std::size_t from = 0;
        std::size_t to = 0;
        float height = 0;
        /// Where the letters of its texts stand.
        float foot = 0;
    };

    /// The scroll views that grow down to the end of a column: more than one where they take turns.
    static std::vector<ScrollView*> FindEnds(const SceneObject& column);
    /// Shares out `room` among sizes that would like `preferred`.
    static void Share(std::vector<Item>& items, std::size_t from, std::size_t to, float room, bool isWidth);
    void FindWidths(float inner);
    void FindHeights();
    std::vector<Line> Lines(float inner);
    Line Tallest(Line line) const;
    int Columns(float inner) const;
    float CellWidth(float inner) const;
    float SpanWidth(const Item& item, float cell) const;
    std::vector<Line> GridRows(int columns) const;
    void PlaceLine(const Line& line, const Rect& area);
    void PlaceColumn(const Rect& area);
    void PlaceAcross(Item& item, float from, float room, bool isHeight) const;
    float Spread(float left, std::size_t count, float& start) const;
    void Arrange(const Rect& area);

    Box& _box;
    const Arrangement& _rules;
    std::vector<Item> _items;
};

}  // namespace Engine
