#include "engine/store/obscured_store.h"
#include "engine/store/salvage.h"
#include "tests/support/power_cut.h"
#include "tests/support/temporary_folder.h"

#include <chrono>
#include <csignal>
#include <cstring>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <limits>
#include <random>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace orbrush {

namespace {

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

void WriteFile(const std::filesystem::path& file, const std::string& content) {
    std::ofstream(file, std::ios::binary) << content;
}

void RunSql(const std::filesystem::path& file, const char* sql) {
    sqlite3* database = nullptr;
    ASSERT_EQ(sqlite3_open(file.c_str(), &database), SQLITE_OK);
    EXPECT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
    sqlite3_close(database);
}

std::filesystem::path FindDamagedCopy(const std::filesystem::path& folder) {
    for (auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".db" && entry.path().string().find(".damaged-") != std::string::npos)
            return entry.path();
    return {};
}

} // namespace

/// What both stores must do.
template <class Store> class StoreTest : public testing::Test {
protected:
    TemporaryFolder folder;
    std::filesystem::path File() const {
        return folder / (std::is_same_v<Store, ObscuredStore> ? "obscured.db" : "plain.db");
    }
};
using Stores = testing::Types<PreferenceStore, ObscuredStore>;
TYPED_TEST_SUITE(StoreTest, Stores);

TYPED_TEST(StoreTest, ValuesComeBackAsTheTypeTheyWereWritten) {
    using namespace std::string_literals;
    std::string text = "Zoë\0 \"🫧\""s;
    {
        TypeParam store(this->folder.Path());
        store.SetInt("int", -7);
        store.SetLong("long", std::numeric_limits<int64_t>::max());
        store.SetDouble("double", 0.1);
        store.SetBool("bool", true);
        store.SetText("text", text);
        store.SetText("", "no name");
        store.SetInt("deleted", 1);
        store.DeleteKey("deleted");
    }
    TypeParam store(this->folder.Path());
    EXPECT_EQ(store.GetInt("int"), -7);
    EXPECT_EQ(store.GetLong("int"), -7);
    EXPECT_EQ(store.GetLong("long"), std::numeric_limits<int64_t>::max());
    EXPECT_EQ(store.GetDouble("double"), 0.1);
    EXPECT_TRUE(store.GetBool("bool"));
    EXPECT_EQ(store.GetText("text"), text);
    EXPECT_EQ(store.GetText(""), "no name");
    EXPECT_EQ(store.Keys(), (std::vector<std::string>{"", "bool", "double", "int", "long", "text"}));

    EXPECT_FALSE(store.HasKey("deleted"));
    EXPECT_EQ(store.GetInt("deleted", 5), 5);
    EXPECT_EQ(store.GetInt("long", 5), 5) << "too large for an int";
    EXPECT_EQ(store.GetInt("text", 5), 5);
    EXPECT_EQ(store.GetText("int", "default"), "default");
    EXPECT_TRUE(store.GetBool("int", true));

    store.DeleteAll();
    store.Kill();
    EXPECT_TRUE(TypeParam(this->folder.Path()).Keys().empty());
}

/// The child counts up in two keys, each pair together, and reports each number once it is saved.
TYPED_TEST(StoreTest, NothingSavedIsLostWhenTheGameIsKilled) {
    int last = 0;
    for (int round = 0; round < 8; ++round) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        pid_t child = fork();
        if (child == 0) {
            TypeParam store(this->folder.Path());
            for (int i = store.GetInt("count") + 1;; ++i) {
                store.SetInt("count", i);
                store.Together([&] {
                    store.SetInt("coins", i * 10);
                    store.SetText("bought", std::string(size_t(i % 9000), 'x') + std::to_string(i));
                });
                if (write(pipes[1], &i, sizeof i) != sizeof i)
                    _exit(1);
            }
        }
        close(pipes[1]);
        int reported = last;
        ASSERT_EQ(read(pipes[0], &reported, sizeof reported), ssize_t(sizeof reported)); // it is running
        std::this_thread::sleep_for(std::chrono::milliseconds(5 + 17 * round));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(pipes[0], &reported, sizeof reported) == sizeof reported) {
        }
        close(pipes[0]);

        TypeParam store(this->folder.Path());
        EXPECT_EQ(store.State(), StoreState::Saving);
        EXPECT_EQ(store.Repair(), StoreRepair::None);
        last = store.GetInt("count");
        EXPECT_GE(last, reported);
        EXPECT_LE(last, reported + 1);
        int coins = store.GetInt("coins");
        EXPECT_GE(coins, reported * 10);
        EXPECT_TRUE(store.GetText("bought").ends_with("x" + std::to_string(coins / 10)) ||
                    coins % 90000 == 0);
    }
    EXPECT_GT(last, 8);
}

TYPED_TEST(StoreTest, AStepThatFailsChangesNothing) {
    const auto check = [](const TypeParam& store) {
        EXPECT_EQ(store.GetInt("coins"), 5);
        EXPECT_EQ(store.GetInt("spins"), 1);
        EXPECT_FALSE(store.HasKey("gift"));
    };
    {
        TypeParam store(this->folder.Path());
        store.SetInt("coins", 5);
        store.Together([&] {
            store.SetInt("spins", 1);
            EXPECT_THROW(store.TogetherOrNotAtAll([&] {
                store.SetInt("coins", 9);
                store.DeleteKey("spins");
                store.Together([&] { store.SetInt("gift", 1); });
                throw std::runtime_error("half-way");
            }),
                         std::runtime_error);
        });
        check(store);
    }
    check(TypeParam(this->folder.Path()));
}

TYPED_TEST(StoreTest, KillLeavesTheFilesForTheNextStart) {
    TypeParam store(this->folder.Path());
    store.SetText("world", "meadow");
    store.Kill();
    store.SetText("world", "never saved");
    EXPECT_TRUE(std::filesystem::exists(this->File().string() + "-wal"));
    EXPECT_EQ(TypeParam(this->folder.Path()).GetText("world"), "meadow");
}

TYPED_TEST(StoreTest, WhatWasSecuredOutlivesAPowerCut) {
    TypeParam store(this->folder.Path());
    store.SetInt("coins", 5);
    EXPECT_TRUE(store.Secure());
    store.Together([&] {
        store.SetInt("coins", 6);
        EXPECT_FALSE(store.Secure()) << "half of a step";
    });
    store.Kill();
    CutPower(this->File());
    TypeParam next(this->folder.Path());
    EXPECT_EQ(next.GetInt("coins"), 5);
    next.Together([&] {
        next.SetInt("coins", 7);
        next.RenewSecondCopy();
        next.SetInt("coins", 8);
    });
    EXPECT_EQ(next.GetCopied("coins"), StoredValue(int64_t(8)));
    next.SetInt("coins", 9);
    next.Kill();
    CutPower(this->File());
    EXPECT_EQ(TypeParam(this->folder.Path()).GetInt("coins"), 8) << "the copy is never newer than the file";
}

/// What the disk has dropped when it failed, it doesn't tell again.
TYPED_TEST(StoreTest, WhatTheLogCantKeepIsSecuredInTheFile) {
    TypeParam store(this->folder.Path());
    store.SetInt("coins", 5);
    FailNextWait("-wal");
    EXPECT_TRUE(store.Secure());
    store.Kill();
    std::filesystem::resize_file(this->File().string() + "-wal", 0);
    EXPECT_EQ(TypeParam(this->folder.Path()).GetInt("coins"), 5);
}

TYPED_TEST(StoreTest, AWholeScoreTableIsWrittenInASecondOrSo) {
    TypeParam store(this->folder.Path());
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < 30000; ++i)
        store.SetInt("Level_" + std::to_string(i) + "_HighScore", i * 100);
    double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    this->RecordProperty("seconds", std::to_string(seconds));
    EXPECT_LT(seconds, 60)
        << "loose: sanitizers and busy machines are slow, but waiting for the disk each time takes more";
}

TYPED_TEST(StoreTest, ASecondGameIsKeptOut) {
    TypeParam first(this->folder.Path());
    first.SetInt("coins", 10);
    {
        TypeParam second(this->folder.Path());
        EXPECT_EQ(second.State(), StoreState::InUse);
        second.SetInt("coins", 99);
        EXPECT_EQ(second.GetInt("coins"), 99) << "it can still go on in memory";
        EXPECT_FALSE(second.Flush());
    }
    first.SetInt("stars", 3);
    first.Kill();
    TypeParam next(this->folder.Path());
    EXPECT_EQ(next.GetInt("coins"), 10);
    EXPECT_EQ(next.GetInt("stars"), 3);
}

/// The limit on file sizes stands in for a full disk.
TYPED_TEST(StoreTest, AFullDiskIsToldAndChangesAreSavedWhenThereIsRoomAgain) {
    signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    TypeParam store(this->folder.Path());
    store.SetText("name", "Mia");
    rlimit full{30000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    store.SetText("name", std::string(100000, 'm'));
    store.SetInt("coins", 5);
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_NE(store.State(), StoreState::Saving);
    EXPECT_EQ(store.GetText("name").size(), 100000u);
    EXPECT_TRUE(store.Flush());
    EXPECT_EQ(store.State(), StoreState::Saving);
    store.Kill();
    TypeParam next(this->folder.Path());
    EXPECT_EQ(next.GetText("name").size(), 100000u);
    EXPECT_EQ(next.GetInt("coins"), 5);
}

TYPED_TEST(StoreTest, AFileThatCantBeOpenedIsLeftAlone) {
    std::filesystem::create_directory(this->File());
    TypeParam store(this->folder.Path());
    EXPECT_EQ(store.State(), StoreState::Unavailable);
    store.SetInt("coins", 5);
    EXPECT_EQ(store.GetInt("coins"), 5);
    EXPECT_TRUE(std::filesystem::is_directory(this->File()));
}

TYPED_TEST(StoreTest, ADamagedFileIsSetAsideAndItsReadableValuesAreKept) {
    constexpr int COUNT = 2000;
    constexpr size_t PAGE = 4096;
    std::mt19937 random(7);
    for (bool killed : {false, true}) {
        for (int damagedPages : {1, 2, 3}) { // the header; then the page that leads to all values; then more
            std::filesystem::remove_all(this->folder.Path());
            {
                TypeParam store(this->folder.Path());
                for (int i = 0; i < COUNT; ++i)
                    store.SetInt("level " + std::to_string(i), i);
                for (int i = 0; i < COUNT; i += 2)
                    store.DeleteKey("level " + std::to_string(i));
                store.SetText("long", std::string(20000, 'l'));
                store.SetInt("level 1", -1);
                if (killed)
                    store.Kill();
            }
            std::string content = ReadFile(this->File());
            for (size_t page = 0; page < size_t(damagedPages); ++page)
                for (size_t i = 0; i < 100; ++i)
                    content.at(page * PAGE + i) = char(random());
            WriteFile(this->File(), content);

            TypeParam store(this->folder.Path());
            SCOPED_TRACE(std::to_string(damagedPages) + " pages, " + (killed ? "killed" : "closed"));
            EXPECT_EQ(store.State(), StoreState::Saving);
            if (killed && store.Repair() == StoreRepair::None)
                continue; // the log held newer copies of the damaged pages, and nothing was lost
            auto copy = FindDamagedCopy(this->folder.Path());
            EXPECT_EQ(store.Repair(), StoreRepair::Mended);
            EXPECT_TRUE(ReadFile(copy) == content);
            EXPECT_GE(store.Keys().size(), size_t(COUNT / 2 * 9 / 10));
            EXPECT_LE(store.Keys().size(), size_t(COUNT / 2 + 1)) << "deleted values came back";
            if (damagedPages == 1) {
                EXPECT_EQ(store.Keys().size(), size_t(COUNT / 2 + 1));
                EXPECT_EQ(store.GetText("long"), std::string(20000, 'l'));
                EXPECT_EQ(store.GetInt("level 1"), -1);
            }
            for (const std::string& name : store.Keys())
                if (name != "long" && name != "level 1")
                    EXPECT_EQ("level " + std::to_string(store.GetInt(name)), name);
            store.SetInt("new", 1);
            store.Kill();
            TypeParam next(this->folder.Path());
            EXPECT_EQ(next.Repair(), StoreRepair::None);
            EXPECT_EQ(next.GetInt("new"), 1);
        }
    }
}

/// Each round kills a game that repairs the same damaged file, a little later every time.
TYPED_TEST(StoreTest, AKillDuringTheRepairCostsNothing) {
    constexpr int COUNT = 3000;
    {
        TypeParam store(this->folder.Path());
        for (int i = 0; i < COUNT; ++i)
            store.SetInt(std::to_string(i), i);
        store.Kill();
    }
    std::string file = this->File(), log = file + "-wal", copy = file + ".copy";
    std::string content = ReadFile(file), logged = ReadFile(log);
    content.replace(0, 16, "no header at all");
    logged[0] = 'x'; // so that the log's copy of the header doesn't mend it
    TypeParam(this->folder.Path()).Flush();
    const std::string copied = ReadFile(copy);
    for (const bool hasCopy : {false, true}) {
        for (int round = 0; round < 6; ++round) {
            WriteFile(file, content);
            WriteFile(log, logged);
            hasCopy ? WriteFile(copy, copied) : void(std::filesystem::remove(copy));
            const size_t readable = SalvageRows(file).size();
            ASSERT_GT(readable, size_t(COUNT / 2));
            ASSERT_LT(readable, size_t(COUNT));
            pid_t child = fork();
            if (child == 0) {
                TypeParam store(this->folder.Path());
                _exit(0);
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(4 * round));
            kill(child, SIGKILL);
            waitpid(child, nullptr, 0);
            TypeParam store(this->folder.Path());
            EXPECT_EQ(store.State(), StoreState::Saving);
            EXPECT_EQ(store.Keys().size(), hasCopy ? size_t(COUNT) : readable)
                << "killed after " << 4 * round << " ms";
        }
    }
}

TYPED_TEST(StoreTest, OnlyAFinishedRepairReplacesTheFile) {
    const std::string file = this->File(), stray = file + ".repaired";
    TypeParam(this->folder.Path()).SetInt("coins", 4);
    const std::string older = ReadFile(file);
    TypeParam(this->folder.Path()).SetInt("coins", 5);
    const std::string whole = ReadFile(file);
    WriteRowFile(stray, SalvageRows(file), REPAIRED_VERSION);
    const std::string finished = ReadFile(stray);
    for (const std::string& content :
         {std::string(), std::string(9000, 'x'), older, finished.substr(0, 5000)}) {
        SCOPED_TRACE(content.size());
        WriteFile(stray, content);
        TypeParam store(this->folder.Path());
        EXPECT_EQ(store.Repair(), StoreRepair::None);
        EXPECT_EQ(store.GetInt("coins"), 5);
        EXPECT_FALSE(std::filesystem::exists(stray)) << "or it would be in the next repair's way";
    }
    // A kill between the repair and its last step leaves the damaged file beside the new one.
    WriteFile(stray, finished);
    WriteFile(file, std::string(whole.size(), 'x'));
    std::filesystem::remove(file + ".copy");
    TypeParam store(this->folder.Path());
    EXPECT_EQ(store.GetInt("coins"), 5);
}

TYPED_TEST(StoreTest, TheSecondCopyStandsInForWhatIsGone) {
    const std::string file = this->File();
    const struct {
        const char* what;
        std::function<void()> happen;
    } CASES[] = {
        {"the file is missing", [&] { std::filesystem::remove(file); }},
        {"the file is empty", [&] { WriteFile(file, ""); }},
        {"the file holds nothing that makes sense", [&] { WriteFile(file, std::string(50000, 'x')); }},
        {"only the copies are left",
         [&] {
             for (const char* name : {"plain.db", "obscured.db", "secret"})
                 std::filesystem::remove(this->folder / name);
         }},
    };
    for (auto& [what, happen] : CASES) {
        SCOPED_TRACE(what);
        std::filesystem::remove_all(this->folder.Path());
        {
            TypeParam store(this->folder.Path());
            store.SetInt("coins", 5);
            store.SetInt("stars", 5);
            store.DeleteKey("stars");
        }
        TypeParam(this->folder.Path()).SetInt("coins", 6); // after the copy was made
        happen();
        {
            TypeParam store(this->folder.Path());
            EXPECT_EQ(store.State(), StoreState::Saving);
            EXPECT_EQ(store.Repair(), StoreRepair::Restored);
            EXPECT_EQ(store.GetInt("coins"), 5);
            EXPECT_FALSE(store.HasKey("stars"));
            store.SetInt("coins", 7);
            store.Kill();
        }
        TypeParam next(this->folder.Path());
        EXPECT_EQ(next.Repair(), StoreRepair::None);
        EXPECT_EQ(next.GetInt("coins"), 7);
    }
}

/// A killed game leaves its last changes in the log. SQLite drops what stands there behind a wrong byte, and
/// takes the rest for whole.
TYPED_TEST(StoreTest, WhatWasBoughtOutlivesAWrongByteInTheLog) {
    const std::filesystem::path& folder = this->folder.Path();
    const std::string log = this->File().string() + "-wal";
    for (const bool isFirstSession : {true, false}) {
        std::filesystem::remove_all(folder);
        if (!isFirstSession)
            TypeParam(folder).SetInt("coins", 100);
        {
            TypeParam store(folder);
            store.SetInt("gift", 1);
            store.Together([&] {
                store.SetInt("coins", 350);
                store.DeleteKey("gift");
                store.RenewSecondCopy();
            });
            store.SetInt("level", 5);
            store.Kill();
        }
        const TemporaryFolder whole;
        std::filesystem::copy(folder, whole.Path());
        const std::string content = ReadFile(log);
        for (size_t place = 0; place < content.size(); place += place < 64 ? 8 : 1500) {
            SCOPED_TRACE((isFirstSession ? "first session, " : "later, ") + std::to_string(place));
            std::filesystem::remove_all(folder);
            std::filesystem::copy(whole.Path(), folder);
            std::string damaged = content;
            damaged[place] ^= 1;
            WriteFile(log, damaged);
            {
                TypeParam store(folder);
                EXPECT_EQ(store.GetInt("coins"), 350);
                EXPECT_FALSE(store.HasKey("gift"));
                EXPECT_TRUE(store.GetInt("level") == 5 || store.Repair() != StoreRepair::None);
                store.Kill();
            }
            TypeParam next(folder);
            EXPECT_EQ(next.GetInt("coins"), 350);
            EXPECT_EQ(next.Repair(), StoreRepair::None);
        }
    }
}

TYPED_TEST(StoreTest, WhatADamagedFileStillTellsIsNewerThanTheCopy) {
    constexpr int COUNT = 2000;
    constexpr size_t PAGE = 4096;
    {
        TypeParam store(this->folder.Path());
        for (int i = 0; i < COUNT; ++i)
            store.SetInt(std::to_string(i), 1);
    }
    {
        TypeParam store(this->folder.Path());
        for (int i = 0; i < COUNT; ++i)
            store.SetInt(std::to_string(i), 2);
    }
    std::string content = ReadFile(this->File());
    content.replace(0, 16, "no header at all");
    content.replace(PAGE * 5, PAGE, PAGE, 'x');
    WriteFile(this->File(), content);

    TypeParam store(this->folder.Path());
    EXPECT_EQ(store.Repair(), StoreRepair::Mended);
    int older = 0;
    for (int i = 0; i < COUNT; ++i) {
        const int value = store.GetInt(std::to_string(i));
        EXPECT_TRUE(value == 1 || value == 2) << i;
        older += value == 1;
    }
    EXPECT_GT(older, 0);
    EXPECT_LT(older, COUNT / 4);
}

/// Each start takes a gift that the copy of that start still holds. A damaged value must not bring it back.
TYPED_TEST(StoreTest, WhenNothingIsLeftNobodySaysItWasMended) {
    for (int i = 0; i < 2; ++i) // the second start makes a copy
        TypeParam(this->folder.Path()).SetInt("coins", 5);
    const std::string garbage(3 * 4096, 'x');
    WriteFile(this->File(), garbage);
    WriteFile(this->File().string() + ".copy", garbage);
    TypeParam store(this->folder.Path());
    EXPECT_EQ(store.Repair(), StoreRepair::Locked);
    EXPECT_TRUE(store.Keys().empty());
    EXPECT_TRUE(ReadFile(FindDamagedCopy(this->folder.Path())) == garbage);
}

TYPED_TEST(StoreTest, WhatWasTakenOnceDoesntComeAgainWithARepair) {
    constexpr int COUNT = 300;
    {
        TypeParam store(this->folder.Path());
        store.SetInt("coins", 100);
        store.SetInt("gift", 40);
        store.SetText("longest", std::string(50, 'x')); // is damaged below
        for (int i = 0; i < COUNT; ++i)
            store.SetInt(std::to_string(i), i);
        store.Kill();
    }
    const auto start = [&](StoreRepair repair) {
        TypeParam store(this->folder.Path());
        EXPECT_EQ(store.Repair(), repair);
        store.Together([&] {
            store.SetInt("coins", store.GetInt("coins") + store.GetInt("gift"));
            store.DeleteKey("gift");
        });
        EXPECT_EQ(store.GetInt("coins"), 140);
        EXPECT_EQ(store.Keys().size(), size_t(COUNT + 2));
    };
    start(StoreRepair::None);
    for (int round = 0; round < 3; ++round) {
        SCOPED_TRACE(round);
        RunSql(this->File(), "UPDATE rows SET value = x'00' WHERE key = (SELECT key FROM rows WHERE"
                             " length(value) = (SELECT max(length(value)) FROM rows) LIMIT 1)");
        start(StoreRepair::Mended);
    }
    std::string content = ReadFile(this->File());
    WriteFile(this->File(), content.replace(0, 16, "no header at all"));
    start(StoreRepair::Mended);
    std::filesystem::remove(this->File());
    start(StoreRepair::Restored); // from a copy that was made after the repairs
}

TYPED_TEST(StoreTest, AKillWhileTheCopyIsMadeLeavesAWholeOne) {
    constexpr int COUNT = 3000;
    {
        TypeParam store(this->folder.Path());
        for (int i = 0; i < COUNT; ++i)
            store.SetInt(std::to_string(i), i);
    }
    TypeParam(this->folder.Path()).Flush();
    for (int round = 0; round < 6; ++round) {
        pid_t child = fork();
        if (child == 0) {
            TypeParam store(this->folder.Path());
            pause();
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(5 * round));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        EXPECT_EQ(SalvageRows(this->File().string() + ".copy").size(), size_t(COUNT)) << round;
    }
}

TYPED_TEST(StoreTest, WhatThePlayerDeletesIsInNoCopy) {
    TypeParam(this->folder.Path()).SetText("name", "Mia");
    {
        TypeParam store(this->folder.Path());
        store.DeleteAll();
        store.Kill();
    }
    std::filesystem::remove(this->File());
    std::filesystem::remove(this->File().string() + "-wal");
    TypeParam store(this->folder.Path());
    EXPECT_FALSE(store.HasKey("name"));
    EXPECT_NE(store.Repair(), StoreRepair::Restored);
}

TYPED_TEST(StoreTest, ASavedGameThatCantBeWrittenIsStillRead) {
    constexpr uid_t NOBODY = 65534;
    const bool isRoot = geteuid() == 0; // whom no protection keeps out
    for (const bool wholeFolder : {true, false}) {
        SCOPED_TRACE(wholeFolder ? "the whole folder" : "the file alone");
        TemporaryFolder folder;
        {
            TypeParam store(folder.Path());
            store.SetInt("coins", 5);
            store.Kill(); // so that the value is in the log
        }
        const auto protect = [&](const std::filesystem::path& path, mode_t mode) {
            ASSERT_EQ(chmod(path.c_str(), mode), 0);
            ASSERT_TRUE(!isRoot || chown(path.c_str(), NOBODY, gid_t(-1)) == 0);
        };
        for (auto& entry : std::filesystem::directory_iterator(folder.Path()))
            protect(entry.path(), 0400);
        protect(folder.Path(), wholeFolder ? 0500 : 0700);
        ASSERT_TRUE(!isRoot || seteuid(NOBODY) == 0);
        {
            TypeParam store(folder.Path());
            EXPECT_EQ(store.State(), StoreState::ReadOnly);
            EXPECT_EQ(store.GetInt("coins"), 5);
            store.SetInt("coins", 6);
            EXPECT_EQ(store.GetInt("coins"), 6) << "the game can go on";
        }
        ASSERT_TRUE(!isRoot || seteuid(0) == 0);
        protect(folder.Path(), 0700);
    }
}

TYPED_TEST(StoreTest, AFirstGameThatCantBeSavedIsToldApart) {
    std::ofstream(this->folder / "no folder") << "but a file";
    TypeParam store(this->folder / "no folder");
    EXPECT_EQ(store.State(), StoreState::NoPlace);
    store.SetInt("coins", 6);
    EXPECT_EQ(store.GetInt("coins"), 6);
}

TYPED_TEST(StoreTest, ASavedGameOfALaterVersionIsNotTouched) {
    TypeParam(this->folder.Path()).SetInt("coins", 5);
    RunSql(this->File(), "PRAGMA user_version = 2; PRAGMA application_id = 2");
    const std::string content = ReadFile(this->File());
    for (const bool isCopy : {false, true}) {
        const std::string file = this->File().string() + (isCopy ? ".copy" : "");
        if (isCopy)
            std::filesystem::rename(this->File(), file);
        {
            TypeParam store(this->folder.Path());
            EXPECT_EQ(store.State(), StoreState::Newer);
            store.SetInt("coins", 6);
            store.DeleteAll();
        }
        EXPECT_TRUE(ReadFile(file) == content);
    }
}

TYPED_TEST(StoreTest, AWrongByteDoesntMakeALaterVersion) {
    for (int start = 0; start < 2; ++start) // the second makes a copy
        TypeParam(this->folder.Path()).SetInt("coins", 5);
    const std::string content = ReadFile(this->File());
    for (size_t place = 60; place < 72; ++place) {
        std::string damaged = content;
        damaged[place] ^= 2;
        WriteFile(this->File(), damaged);
        TypeParam store(this->folder.Path());
        EXPECT_EQ(store.State(), StoreState::Saving) << place;
        EXPECT_EQ(store.GetInt("coins"), 5) << place;
    }
}

TEST(ObscuredStore, NothingCanBeReadFromItsFiles) {
    TemporaryFolder folder;
    ObscuredStore store(folder.Path());
    store.SetText("CoinPurse", "a treasure of gold");
    store.SetText("CoinPurse", "a treasure of silver");
    store.Kill();
    for (auto& entry : std::filesystem::directory_iterator(folder.Path())) {
        std::string content = ReadFile(entry.path());
        EXPECT_EQ(content.find("CoinPurse"), std::string::npos) << entry.path();
        EXPECT_EQ(content.find("treasure"), std::string::npos) << entry.path();
    }
    auto secret = std::filesystem::status(folder / "secret").permissions();
    EXPECT_EQ(secret, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST(ObscuredStore, ValuesChangedOutsideTheGameAreSetAside) {
    const struct {
        const char* what;
        const char* sql;
        size_t left;
    } CASES[] = {
        {"one byte changed",
         "UPDATE rows SET value = CAST(substr(value, 1, 20) || x'00' || substr(value, 22) AS BLOB)"
         " WHERE key = (SELECT min(key) FROM rows)",
         2},
        {"cut short", "UPDATE rows SET value = x'0102' WHERE key = (SELECT min(key) FROM rows)", 2},
        {"one value copied over another",
         "UPDATE rows SET value = (SELECT value FROM rows WHERE key = (SELECT max(key) FROM rows))"
         " WHERE key = (SELECT min(key) FROM rows)",
         2},
        {"from another installation", nullptr, 0},
    };
    for (auto& [what, sql, left] : CASES) {
        SCOPED_TRACE(what);
        TemporaryFolder folder;
        {
            ObscuredStore store(folder.Path());
            for (const char* name : {"coins", "stars", "lives"})
                store.SetInt(name, 5);
        }
        if (sql)
            RunSql(folder / "obscured.db", sql);
        else
            for (const char* name : {"secret", "secret.copy"})
                std::filesystem::remove(folder / name);
        {
            ObscuredStore store(folder.Path());
            EXPECT_EQ(store.Keys().size(), left);
            EXPECT_EQ(store.Repair(), left ? StoreRepair::Mended : StoreRepair::Locked);
            for (const std::string& name : store.Keys())
                EXPECT_EQ(store.GetInt(name), 5);
            for (const char* name : {"coins", "stars", "lives"})
                store.SetInt(name, 6);
        }
        EXPECT_EQ(ObscuredStore(folder.Path()).Repair(), StoreRepair::None);
        std::string count = "CREATE TEMP TABLE t (n CHECK (n = " + std::to_string(3 - left) +
                            ")); INSERT INTO t SELECT count(*) FROM set_aside";
        RunSql(folder / "obscured.db", count.c_str());
    }
}

TEST(ObscuredStore, ASecretThatIsGoneOrDamagedCostsNothing) {
    TemporaryFolder folder;
    ObscuredStore(folder.Path()).SetInt("coins", 5);
    ObscuredStore(folder.Path()).Flush();
    for (const std::string& left : {std::string(), std::string("short"), std::string(32, 'x')}) {
        WriteFile(folder / "secret", left);
        ObscuredStore store(folder.Path());
        EXPECT_EQ(store.GetInt("coins"), 5) << left;
        EXPECT_EQ(store.Repair(), StoreRepair::None) << "nothing is missing";
        EXPECT_EQ(ReadFile(folder / "secret"), ReadFile(folder / "secret.copy"));
    }
}

TEST(ObscuredStore, NoSingleFileTakesWhatWasBoughtWithIt) {
    const TemporaryFolder whole;
    ObscuredStore(whole.Path()).SetInt("coins", 100);
    {
        ObscuredStore store(whole.Path());
        store.SetInt("coins", 350);
        store.RenewSecondCopy();
        store.Kill();
    }
    using File = const std::filesystem::path&;
    const std::pair<const char*, std::function<void(File)>> damages[] = {
        {"is gone", [](File file) { std::filesystem::remove(file); }},
        {"is empty", [](File file) { std::filesystem::resize_file(file, 0); }},
        {"is cut",
         [](File file) { std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2); }},
        {"is full of zeros", [](File file) { WriteFile(file, std::string(ReadFile(file).size(), '\0')); }},
    };
    for (const char* name : {"obscured.db", "obscured.db-wal", "obscured.db.copy", "secret", "secret.copy"})
        for (const auto& [what, damage] : damages) {
            SCOPED_TRACE(std::string(name) + " " + what);
            const TemporaryFolder folder;
            std::filesystem::copy(whole.Path(), folder.Path());
            damage(folder / name);
            for (int start = 0; start < 2; ++start) {
                ObscuredStore store(folder.Path());
                EXPECT_EQ(store.State(), StoreState::Saving);
                EXPECT_EQ(store.GetInt("coins"), 350);
            }
        }
}

TEST(ObscuredStore, ALostGameIsToldByItsSecret) {
    TemporaryFolder folder;
    EXPECT_EQ(ObscuredStore(folder.Path()).Repair(), StoreRepair::None) << "the first start";
    EXPECT_EQ(ObscuredStore(folder.Path()).Repair(), StoreRepair::None) << "nothing won yet";
    for (const char* name : {"obscured.db", "obscured.db.copy"})
        WriteFile(folder / name, "");
    EXPECT_EQ(ObscuredStore(folder.Path()).Repair(), StoreRepair::Lost);
    EXPECT_EQ(ObscuredStore(folder.Path()).Repair(), StoreRepair::None);
}

TEST(ObscuredStore, TheFirstSessionCanBeRestored) {
    TemporaryFolder folder;
    {
        ObscuredStore store(folder.Path());
        store.SetInt("coins", 5);
        store.RenewSecondCopy();
    }
    std::filesystem::remove(folder / "obscured.db");
    std::filesystem::remove(folder / "secret");
    EXPECT_EQ(ObscuredStore(folder.Path()).GetInt("coins"), 5);
}

/// The player goes on with a new game, for several starts, before the secret is found again.
TEST(ObscuredStore, WithoutItsSecretTheSavedGameIsKeptUntilThatComesBack) {
    const struct {
        const char* what;
        std::vector<std::string> lost, back;
        std::string left; // in the lost files' place; "" for none
    } CASES[] = {
        {"both copies of the secret", {"secret", "secret.copy"}, {"secret", "secret.copy"}, ""},
        {"only the first comes back", {"secret", "secret.copy"}, {"secret"}, ""},
        {"only the second comes back", {"secret", "secret.copy"}, {"secret.copy"}, ""},
        {"overwritten", {"secret", "secret.copy"}, {"secret", "secret.copy"}, std::string(32, 'x')},
        {"the values too, but for their copy", {"secret", "secret.copy", "obscured.db"}, {"secret"}, ""},
    };
    for (auto& [what, lost, back, left] : CASES) {
        SCOPED_TRACE(what);
        TemporaryFolder folder;
        const auto start = [&](StoreRepair repair, int coins, int next) {
            ObscuredStore store(folder.Path());
            EXPECT_EQ(store.State(), StoreState::Saving);
            EXPECT_EQ(store.Repair(), repair);
            EXPECT_EQ(store.GetInt("coins"), coins);
            EXPECT_FALSE(store.HasKey("gift"));
            store.SetInt("coins", next);
        };
        {
            ObscuredStore store(folder.Path());
            store.SetInt("coins", 500);
            store.SetInt("gift", 1);
        }
        ObscuredStore(folder.Path()).DeleteKey("gift"); // but the copy still has it
        if (lost.size() > 2)
            start(StoreRepair::None, 500, 500); // makes a copy without it
        const std::string secret = ReadFile(folder / "secret");
        for (const std::string& name : lost) {
            std::filesystem::remove(folder / name);
            if (!left.empty())
                WriteFile(folder / name, left);
        }
        start(StoreRepair::Locked, 0, 1);
        start(StoreRepair::None, 1, 2);
        start(StoreRepair::None, 2, 3);
        size_t kept = 0;
        for (auto& entry : std::filesystem::directory_iterator(folder.Path()))
            if (entry.path().filename().string().starts_with("obscured.unreadable-"))
                kept += SalvageRows(entry.path()).size();
        EXPECT_EQ(kept, 1u);

        const std::string newer = ReadFile(folder / "secret");
        for (const std::string& name : back)
            WriteFile(folder / name, secret);
        start(StoreRepair::Returned, 500, 501);
        start(StoreRepair::None, 501, 502);
        for (const char* name : {"secret", "secret.copy"})
            WriteFile(folder / name, newer);
        start(StoreRepair::Returned, 3, 3); // nor is the game of the time in between lost
    }
}

} // namespace orbrush
