#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace orbrush {

/// A stack from whose middle things may leave. When it is empty, there is the type's default to be had.
template <class T> class ZibStack {
public:
    void Push(T item) { items.push_back(std::move(item)); }
    T Pop() {
        T top = Peek();
        if (!items.empty())
            items.pop_back();
        return top;
    }
    T Peek() const { return items.empty() ? T{} : items.back(); }
    /// Of equal ones the lowest.
    void Remove(const T& item) {
        if (auto found = std::find(items.begin(), items.end(), item); found != items.end())
            items.erase(found);
    }
    bool IsEmpty() const { return items.empty(); }
    int Size() const { return int(items.size()); }
    bool Contains(const T& item) const { return std::find(items.begin(), items.end(), item) != items.end(); }

private:
    std::vector<T> items;
};

} // namespace orbrush
