#include <filesystem>
#include <string>

// Tests and benchmarks read assets/ and write below build/, wherever they are started. The program lies in
// build/<preset>. Death tests start it again by its first argument, which may be a relative path.
__attribute__((constructor)) static void EnterProjectFolder(int, char** arguments) {
    static std::string program = std::filesystem::read_symlink("/proc/self/exe");
    arguments[0] = program.data();
    std::filesystem::current_path(std::filesystem::path(program).parent_path() / "../..");
}
