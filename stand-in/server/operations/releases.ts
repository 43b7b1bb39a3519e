import type { ChangelogEntry, LatestUpdate } from "@/core/records/app-update"
import type { Operations } from "../operation"
import { readStatus } from "./status"

const PROJECT = "https://tovarin.example/releases"
const NOTES = `- The schedule shows the time of each episode
- Scanning reads folders with thousands of files faster
- Fixed: a torrent that was moved stayed paused

---
Checksums are among the files.`

const NEW_RELEASE: LatestUpdate["release"] = {
    version: "3.2.0",
    tag_name: "v3.2.0",
    html_url: `${PROJECT}/v3.2.0`,
    body: NOTES,
    assets: ["tovarin-3.2.0_Linux_x86_64.tar.gz", "tovarin-3.2.0_Windows_x86_64.zip", "checksums.txt"].map((name) => ({
        name,
        browser_download_url: `${PROJECT}/v3.2.0/${name}`,
    })),
}

const CHANGELOG: ChangelogEntry[] = [
    { version: "3.2.0", lines: ["- The schedule shows the time of each episode"] },
    { version: "3.1.1", lines: ["- Fixed: the queue forgot its order"] },
]

/** Undefined until the user checks for updates in the settings, so that there isn't an update notice at every start. */
const knownRelease = () => ({ release: undefined as LatestUpdate["release"] })

const describeUpdate = (release: LatestUpdate["release"]): LatestUpdate => ({ release, current_version: "3.1.0" })

export const releasesOperations: Operations<"RELEASES"> = {
    GetLatestUpdate: ({ state }) => describeUpdate(state.get(knownRelease).release),
    CheckForUpdates({ state }) {
        state.get(knownRelease).release = NEW_RELEASE
        return describeUpdate(NEW_RELEASE)
    },
    GetChangelog: () => CHANGELOG,
    InstallLatestUpdate: (call) => ({ ...readStatus(call), updating: true }),
}
