#include "game/accounts/login/login_provider.h"

#include "platform/accounts/accounts.h"
#include "platform/accounts/sign_in_desk.h"

namespace orbrush {

EnumNames NamesOf(MyLoginProvider) {
    return {{"ANONYMOUS", 0}, {"FACEBOOK", 1}, {"PLAYGAMES", 2}, {"GOOGLE", 3}, {"APPLE", 4}, {"EMAIL", 5}};
}

std::string NameOf(MyLoginProvider provider) {
    return TypeOf<MyLoginProvider>().Format(&provider);
}

MyLoginProvider GetMyLoginProvider(const std::string& providerId) {
    return providerId == SignInDesk::GOOGLE       ? MyLoginProvider::GOOGLE
           : providerId == SignInDesk::FACEBOOK   ? MyLoginProvider::FACEBOOK
           : providerId == "apple"                ? MyLoginProvider::APPLE
           : providerId == SignInDesk::PLAY_GAMES ? MyLoginProvider::PLAYGAMES
           : providerId == Accounts::PASSWORD     ? MyLoginProvider::EMAIL
                                                  : MyLoginProvider::ANONYMOUS;
}

} // namespace orbrush
