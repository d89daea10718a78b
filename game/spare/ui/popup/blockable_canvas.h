#pragma once

#include "engine/draw/sorting_layer.h"
#include "game/core/singleton.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// Where a canvas stands among the others.
struct SortOrder {
    SortOrder(std::string layer = {}, int order = 0) : sortingOrder(order), sortingLayer(std::move(layer)) {}
    int sortingOrder;
    std::string sortingLayer;
};

class IBlockableCanvas {
public:
    virtual ~IBlockableCanvas() = default;
    virtual void DeActive() = 0; // takes no touches
    virtual void Active() = 0;
    virtual SortOrder GetOrder() = 0;
    virtual void SetOrder(SortOrder val) = 0;
    virtual bool IsBlockable() = 0;
};

/// A canvas that comes to the front when it is shown, and then alone takes touches.
class ZibBlockableCanvas : public Component, public IBlockableCanvas {
public:
    void DeActive() override;
    void Active() override;
    SortOrder GetOrder() override;
    void SetOrder(SortOrder val) override;
    bool IsBlockable() override { return true; }
    virtual void Show();
    virtual void Hide();

    static void Describe(Members& members);
};

/// Piles them up.
class ZibBlockableCanvasManager : public ZibSingleton<ZibBlockableCanvasManager> {
public:
    static constexpr const char* LAYER_NAME = "ZibBlockableCanvas";

    void Add(IBlockableCanvas& canvas);
    void Remove(IBlockableCanvas& canvas);

private:
    IBlockableCanvas* Top();
    void Forget(IBlockableCanvas& canvas);

    std::vector<Ref<IBlockableCanvas>> canvasList; // the topmost last
    std::map<uint64_t, SortOrder> prevOrder;       // from before they were lifted, by the id of their Ref
    int index = 0;
};

} // namespace orbrush
