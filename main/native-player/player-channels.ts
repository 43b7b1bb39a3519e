/*
 * Connects the channels that a page can call to the functions that do the work, which are spread
 * over the sibling modules. The handlers pass on the page's arguments unchecked, so validating
 * them is up to the called functions.
 */
import type { NativePlayerChannels } from "../../src/channels"
import { answer } from "../ipc-channels"
import { exportMpvCoreLogs } from "./log-export"
import { writePlayerConfig } from "./player-config"
import { type MpvCoreSettingsAccess, setMpvCoreLoggingEnabled } from "./player-logging"
import { createScreenshotPath, saveScreenshot } from "./screenshots"
import { openMpvCoreAnime4KDirectory, scanMpvCoreAnime4KDirectory } from "./shader-folder"
import { createTemporarySubtitle } from "./temporary-subtitles"

/**
 * Handlers receive the page first, then its arguments. `get-anime4k-directory` needs its wrapper,
 * because passing `scanMpvCoreAnime4KDirectory` directly would make the page its `chosen` folder.
 * The functions passed directly take no parameters.
 */
export const registerMpvCoreIpc = (mpvCoreSettings: MpvCoreSettingsAccess) =>
    answer<keyof NativePlayerChannels>({
        "mpvcore:create-temp-subtitle": (_page, fileName, content) => createTemporarySubtitle(fileName, content),
        "mpvcore:write-config-file": (_page, content) => writePlayerConfig(content),
        "mpvcore:create-screenshot-path": createScreenshotPath,
        "mpvcore:save-screenshot": (_page, path, base64) => saveScreenshot(path, base64),
        "mpvcore:setLoggingEnabled": (_page, enabled) => setMpvCoreLoggingEnabled(enabled, mpvCoreSettings),
        "mpvcore:export-logs": exportMpvCoreLogs,
        "mpvcore:get-anime4k-directory": () => scanMpvCoreAnime4KDirectory(),
        "mpvcore:scan-anime4k-directory": (_page, directory) => scanMpvCoreAnime4KDirectory(directory),
        "mpvcore:open-anime4k-directory": (_page, directory) => openMpvCoreAnime4KDirectory(directory),
    })
