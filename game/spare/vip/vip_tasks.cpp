#include "game/spare/vip/vip_tasks.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<SubscriptionVIPTaskButton> TASK_BUTTON("SubscriptionVIPTaskButton");
static const ComponentName<SubscriptionVIPTaskPopUp> TASK_POP_UP("SubscriptionVIPTaskPopUp");
static const ComponentName<SubscriptionVIPTaskUI> TASK_UI("SubscriptionVIPTaskUI");

} // namespace orbrush
