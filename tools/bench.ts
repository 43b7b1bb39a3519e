import { measureAutoDownloader } from "./bench/auto-downloader"
import { measureDiagnostics } from "./bench/diagnostics"
import { measureEntry } from "./bench/entry"
import { measureExplorer } from "./bench/explorer"
import { measureHome } from "./bench/home"
import { measureLists } from "./bench/lists"
import { measureNativePlayer } from "./bench/native-player"
import { measureOnline } from "./bench/online"
import { measurePalette } from "./bench/palette"
import { measurePlayer } from "./bench/player"
import { measureReader } from "./bench/reader"
import { measureSchedule } from "./bench/schedule"
import { measureSettings } from "./bench/settings"
import { measureSuperUpdate } from "./bench/super-update"
import { measureTorrents } from "./bench/torrents"
import { measureTray } from "./bench/tray"
import { ensureChromium } from "./web-engine"

/** Benchmarks, keyed by the name that selects them on the command line. */
const GROUPS = new Map([
    ["home", measureHome],
    ["entry", measureEntry],
    ["explorer", measureExplorer],
    ["super-update", measureSuperUpdate],
    ["palette", measurePalette],
    ["schedule", measureSchedule],
    ["lists", measureLists],
    ["torrents", measureTorrents],
    ["auto-downloader", measureAutoDownloader],
    ["player", measurePlayer],
    ["native-player", measureNativePlayer],
    ["online", measureOnline],
    ["reader", measureReader],
    ["settings", measureSettings],
    ["diagnostics", measureDiagnostics],
    ["tray", measureTray],
])

const names = process.argv.slice(2)
if (!names.every((name) => GROUPS.has(name))) {
    console.error(`npm run bench -- [GROUP ...], of these groups: ${[...GROUPS.keys()].join(", ")}`)
    process.exit(2)
}

ensureChromium()
for (const [name, measure] of GROUPS) {
    if (names.length === 0 || names.includes(name)) await measure()
}
