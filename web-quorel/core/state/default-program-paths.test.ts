/*
 * Checks the VLC path and the mpv socket as a pair for each operating system name. Unlisted, empty
 * and undefined names must all give the Windows values, as "freebsd" does.
 */
import { expect, test } from "vitest"
import { getDefaultExecutablePaths, getDefaultMpvSocket } from "./default-program-paths"

const windows = ["C:\\Program Files\\VideoLAN\\VLC\\vlc.exe", "\\\\.\\pipe\\mpv_ipc"]

test.each([
    ["windows", windows],
    ["freebsd", windows],
    ["", windows],
    [undefined, windows],
    ["linux", ["/usr/bin/vlc", "/tmp/mpv_socket"]],
    ["darwin", ["/Applications/VLC.app/Contents/MacOS/VLC", "/tmp/mpv_socket"]],
])("returns the default paths for the operating system %s", (system, paths) => {
    expect([getDefaultExecutablePaths().getDefaultVlcPath(system), getDefaultMpvSocket(system)]).toEqual(paths)
})
