#include "save/LostPages.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <stdexcept>

#include "engine/storage/Files.h"
#include "save/Limits.h"

namespace Korvane::Tessivar::DataBase {
namespace {

using Number = std::size_t;

/// The save as https://sqlite.org/fileformat.html describes it. Pages count from 1. Reading beyond the end throws.
class SavePages {
public:
    /// Lists further pages, with the last row of each but the last.
    static constexpr Number List = 5;
    static constexpr Number Rows = 13;

    explicit SavePages(std::string& bytes) : _bytes(bytes), _pageSize(1) {
        const Number size = Read(1, 16, 2);
        _pageSize = size == 1 ? 65536 : size;
        if (_pageSize < 512) throw std::out_of_range("no size of a page");
    }

    Number Count() const { return _bytes.size() / _pageSize; }
    Number KindOf(Number page) const { return Read(page, HeadOf(page), 1); }

    bool HoldsRowsOrList(Number page) const {
        return page > 0 && page <= Count() && (KindOf(page) == Rows || KindOf(page) == List);
    }

    /// What a damaged list says may be anything, also 0.
    std::vector<Number> ListedOn(Number page) const {
        const Number entries = HeadOf(page) + 12;
        std::vector<Number> pages{Read(page, entries - 4, 4)};
        const Number count = std::min(Read(page, entries - 9, 2), (_pageSize - entries) / 2);
        for (Number i = 0; i < count; ++i) {
            const Number place = Read(page, entries + 2 * i, 2);
            pages.push_back(place + 4 > _pageSize ? 0 : Read(page, place, 4));
        }
        return pages;
    }

    std::set<Number> Unused() const {
        std::set<Number> pages;
        for (Number list = Read(1, 32, 4); list != 0 && pages.insert(list).second; list = Read(list, 0, 4)) {
            for (Number i = 0; i < Read(list, 4, 4); ++i)
                pages.insert(Read(list, 8 + 4 * i, 4));
        }
        return pages;
    }

    /// For a list, of the last page that it leads to.
    Number LastRowOn(Number page) const {
        constexpr int MostLists = 20;
        for (int lists = 0; KindOf(page) == List; page = Read(page, 8, 4)) {
            if (++lists > MostLists) throw std::out_of_range("a list that leads back to itself");
        }
        Number place = Read(page, 8 + 2 * (Read(page, 3, 2) - 1), 2);
        ReadPacked(page, place);
        const Number row = ReadPacked(page, place);
        if (row > LargestId) throw std::out_of_range("no number of a row");
        return row;
    }

    /// Leaves out the places where nothing stands any more, or a row whose number is out of order. A page without any
    /// row would lead nowhere, and stays as it is.
    bool DropStrayPlaces(Number page) {
        const Number entries = HeadOf(page) + 8;
        const Number count = Read(page, entries - 5, 2);
        if (entries + 2 * count > Read(page, entries - 3, 2)) return false;
        // For each length, the places that count up and end with the least number, by that number.
        std::map<Number, std::vector<Number>> series;
        for (Number i = 0; i < count; ++i) {
            const Number start = Read(page, entries + 2 * i, 2);
            // No place lies beyond the page: what is too much doesn't count.
            Number place = start % _pageSize;
            // A row begins with its size.
            if (ReadPacked(page, place) == 0) continue;
            const Number row = ReadPacked(page, place);
            const auto longer = series.lower_bound(row);
            std::vector<Number> places;
            if (longer != series.begin()) places = std::prev(longer)->second;
            places.push_back(start);
            if (longer != series.end()) series.erase(longer);
            series.emplace(row, std::move(places));
        }
        if (series.empty() || series.rbegin()->second.size() == count) return false;
        const std::vector<Number>& kept = series.rbegin()->second;
        for (Number i = 0; i < kept.size(); ++i)
            Write(page, entries + 2 * i, 2, kept[i]);
        Write(page, entries - 5, 2, kept.size());
        return true;
    }

    /// With the pages by their last rows.
    void WriteList(Number page, const std::map<Number, Number>& listed) {
        constexpr int PackedSize = 5;
        std::fill_n(_bytes.begin() + static_cast<std::ptrdiff_t>((page - 1) * _pageSize), _pageSize, '\0');
        Number entry = 12;
        Number content = _pageSize - Read(1, 20, 1);
        for (auto each = listed.begin(); each != std::prev(listed.end()); ++each, entry += 2) {
            content -= 4 + PackedSize;
            if (content < entry + 2) throw std::out_of_range("too many pages for one list");
            Write(page, entry, 2, content);
            Write(page, content, 4, each->second);
            for (int i = 0; i < PackedSize; ++i) {
                const Number part = each->first >> 7 * (PackedSize - 1 - i) & 0x7f;
                Write(page, content + 4 + static_cast<Number>(i), 1, i < PackedSize - 1 ? part | 0x80 : part);
            }
        }
        Write(page, 0, 1, List);
        Write(page, 3, 2, listed.size() - 1);
        Write(page, 5, 2, content);
        Write(page, 8, 4, listed.rbegin()->second);
    }

private:
    /// The first page begins with the head of the file.
    static Number HeadOf(Number page) { return page == 1 ? 100 : 0; }

    Number Read(Number page, Number place, Number size) const {
        Number value = 0;
        for (Number i = 0; i < size; ++i)
            value = value << 8 | static_cast<unsigned char>(_bytes.at((page - 1) * _pageSize + place + i));
        return value;
    }
    /// Seven bits a byte, as long as the eighth is set.
    Number ReadPacked(Number page, Number& place) const {
        Number value = 0;
        for (Number byte = 0x80; byte >= 0x80;) {
            byte = Read(page, place++, 1);
            value = value << 7 | (byte & 0x7f);
        }
        return value;
    }
    void Write(Number page, Number place, Number size, Number value) {
        for (Number i = size; i-- > 0; value >>= 8)
            _bytes.at((page - 1) * _pageSize + place + i) = static_cast<char>(value & 0xff);
    }

    std::string& _bytes;
    Number _pageSize;
};

bool MakeLostList(SavePages pages, const std::vector<std::string>& rootPages) {
    const std::set<Number> unused = pages.Unused();
    std::set<Number> roots{1};
    for (const std::string& root : rootPages)
        roots.insert(std::stoul(root));
    const auto isEntry = [&](Number page) { return pages.HoldsRowsOrList(page) && !roots.contains(page); };

    std::set<Number> damaged;
    std::copy_if(roots.begin(), roots.end(), std::inserter(damaged, damaged.end()),
                 [&](Number root) { return !pages.HoldsRowsOrList(root); });
    std::set<Number> listed = roots;
    for (Number page = 1; page <= pages.Count(); ++page) {
        if (unused.contains(page) || pages.KindOf(page) != SavePages::List) continue;
        const std::vector<Number> entries = pages.ListedOn(page);
        std::copy_if(entries.begin(), entries.end(), std::inserter(listed, listed.end()), isEntry);
        // Only the first page may list a single one.
        if (!std::ranges::all_of(entries, isEntry) || (entries.size() == 1 && page > 1)) damaged.insert(page);
    }
    std::map<Number, Number> unlisted;
    for (Number page = 1; page <= pages.Count(); ++page) {
        if (isEntry(page) && !listed.contains(page) && !unused.contains(page))
            unlisted.emplace(pages.LastRowOn(page), page);
    }
    // Of two damaged tables nobody could tell whose the pages are.
    if (damaged.size() != 1 || unlisted.empty() || damaged.contains(1)) return false;
    const Number list = *damaged.begin();
    if (pages.KindOf(list) == SavePages::List) {
        for (const Number page : pages.ListedOn(list)) {
            if (isEntry(page)) unlisted.emplace(pages.LastRowOn(page), page);
        }
    }
    pages.WriteList(list, unlisted);
    return true;
}

bool DropStrayPlaces(SavePages pages) {
    const std::set<Number> unused = pages.Unused();
    bool isChanged = false;
    for (Number page = 1; page <= pages.Count(); ++page) {
        if (pages.KindOf(page) == SavePages::Rows && !unused.contains(page)) isChanged |= pages.DropStrayPlaces(page);
    }
    return isChanged;
}

}  // namespace

bool CopyWithLostPages(const std::string& path, const std::vector<std::string>& roots, const std::string& target) {
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) return false;
    bool isMended = false;
    const auto mend = [&](const std::function<bool(SavePages)>& work) {
        std::string changed = *bytes;
        try {
            if (!work(SavePages(changed))) return;
            bytes = std::move(changed);
            isMended = true;
        } catch (const std::logic_error&) {
            // More is wrong with the file than this.
        }
    };
    mend(DropStrayPlaces);
    mend([&](SavePages pages) { return MakeLostList(pages, roots); });
    return isMended && Files::Write(target, *bytes);
}

}  // namespace Korvane::Tessivar::DataBase
