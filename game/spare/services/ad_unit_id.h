#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// Several names under which to ask for an advertisement: the next one's turn comes when one has brought
/// none.
class ZibAdUnitId {
public:
    explicit ZibAdUnitId(std::string defaultId) : defaultId(std::move(defaultId)) {}

    /// An empty list, or the same one again, changes nothing.
    void SetUnitIds(const std::vector<std::string>& ids) {
        if (ids.empty() || ids == idsArray)
            return;
        idsArray = ids;
        index = 0;
    }
    std::string GetId() const { return idsArray.empty() ? defaultId : idsArray[index]; }
    /// False when there is no other.
    bool MoveNext() {
        if (index + 1 >= idsArray.size())
            return false;
        ++index;
        return true;
    }
    void Reset() { index = 0; }

private:
    std::string defaultId;
    std::vector<std::string> idsArray;
    size_t index = 0;
};

} // namespace orbrush
