#include <charconv>

#include "engine/drawing/TextData.h"

namespace Engine {
namespace {

using Run = TextLayout::Data::Run;

int NamedWeight(std::string_view font) {
    // Longer names first: "SemiBold" holds "Bold".
    constexpr std::pair<std::string_view, int> Weights[] = {{"ExtraLight", 200}, {"ExtraBold", 800}, {"SemiBold", 600},
                                                            {"Black", 900},      {"Medium", 500},    {"Light", 300},
                                                            {"Thin", 100},       {"Bold", 700}};
    for (const auto& [name, weight] : Weights) {
        if (font.find(name) != font.npos) return weight;
    }
    return 400;
}

std::optional<float> ReadNumber(std::string_view text) {
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !(value > 0 && value < 10000)) return std::nullopt;
    return value;
}

/// The looks that open tags have laid over each other, one pile for each kind of tag: a closing tag ends the latest of
/// its own kind, also when tags overlap.
class Looks {
public:
    explicit Looks(const Run& base) : _base(base) {}

    /// False when it is no tag of ours.
    bool Apply(std::string_view tag) {
        if (tag.starts_with('/')) {
            const std::string_view name = tag.substr(1);
            if (!IsKnown(name)) return false;
            for (std::size_t i = _open.size(); i-- > 0;) {
                if (_open[i].name != name) continue;
                _open.erase(_open.begin() + static_cast<std::ptrdiff_t>(i));
                break;
            }
            return true;
        }
        const std::size_t equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        std::string_view value = equals == tag.npos ? std::string_view() : tag.substr(equals + 1);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
        Run run;
        if (name == "color") {
            run.colour = Colour::Parse(value);
            if (!run.colour) return false;
        } else if (name == "alpha") {
            const std::optional<Colour> grey =
                Colour::Parse("000000" + std::string(value.substr(value.starts_with('#'))));
            if (!grey || value.size() < 2) return false;
            run.alpha = grey->Alpha();
        } else if (name == "font") {
            if (value.empty()) return false;
            run.weight = NamedWeight(value);
        } else if (name == "size") {
            const bool isShare = value.ends_with('%');
            const std::optional<float> number = ReadNumber(isShare ? value.substr(0, value.size() - 1) : value);
            if (!number) return false;
            run.size = isShare ? *number / 100 * _base.size : *number;
        } else if ((name != "b" && name != "s") || equals != tag.npos) {
            return false;
        }
        _open.push_back({std::string(name), run});
        return true;
    }

    Run Now() const {
        Run now = _base;
        for (const Tag& tag : _open) {
            if (tag.name == "color") now.colour = tag.look.colour;
            if (tag.name == "alpha") now.alpha = tag.look.alpha;
            if (tag.name == "font") now.weight = tag.look.weight;
            if (tag.name == "size") now.size = tag.look.size;
            if (tag.name == "b") now.weight = std::max(700, now.weight);
            if (tag.name == "s") now.isStruck = true;
        }
        return now;
    }

private:
    struct Tag {
        std::string name;
        Run look;
    };

    static bool IsKnown(std::string_view name) {
        return name == "color" || name == "alpha" || name == "font" || name == "size" || name == "b" || name == "s";
    }

    Run _base;
    std::vector<Tag> _open;
};

}  // namespace

MarkedText ReadMarkup(std::string_view text, const TextStyle& style, bool markup, bool isStruck) {
    Run base;
    base.weight = style.weight;
    base.size = style.size;
    base.isStruck = isStruck;
    MarkedText result;
    result.runs.push_back(base);
    result.starts.push_back({0, 0});
    if (!markup || text.find('<') == text.npos) {
        result.text = text;
        return result;
    }
    Looks looks(base);
    result.text.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t end = text[i] == '<' ? text.find('>', i) : text.npos;
        if (end == text.npos || !looks.Apply(text.substr(i + 1, end - i - 1))) {
            result.text += text[i++];
            continue;
        }
        i = end + 1;
        const Run now = looks.Now();
        if (result.starts.back().byte == result.text.size() && result.runs.size() > 1) {
            result.runs.back() = now;
        } else if (!(now == result.runs.back())) {
            result.runs.push_back(now);
            result.starts.push_back({result.text.size(), static_cast<std::uint32_t>(result.runs.size() - 1)});
        }
    }
    return result;
}

}  // namespace Engine
