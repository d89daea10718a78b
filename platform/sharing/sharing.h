#pragma once

#include <string>
#include <vector>

namespace orbrush {

struct Pixels;

/// What leaves the game by the player's own hand: words, a picture, a mail. A desktop has no sheet that lists
/// all who could take them, so words go to the clipboard and a picture to the player's other pictures.
/// Reached by App().Service<Sharing>().
class Sharing {
public:
    struct Shared {
        std::string text;
        std::string picture; // its file; empty when there is none
    };
    struct Mail {
        std::string recipient, subject, body;
    };

    /// Gives the picture's file. Empty when no picture came along, or none could be written.
    std::string Share(const std::string& text, const Pixels* picture = nullptr);
    /// Opens the player's mail program with a letter that is ready to be sent. False when there is none.
    bool Write(const Mail& mail);

    // What was asked for in this run, also where there is no window.
    const std::vector<Shared>& AllShared() const { return shared; }
    const std::vector<Mail>& Written() const { return written; }

    /// The whole letter as one address: "mailto:..."
    static std::string AddressOf(const Mail& mail);

private:
    std::vector<Shared> shared;
    std::vector<Mail> written;
};

} // namespace orbrush
