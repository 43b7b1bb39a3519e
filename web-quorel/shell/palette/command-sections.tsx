import type { ComponentType } from "react"
import { TovCommandActions } from "./tov-command-actions"
import { TovCommandCollectionSearch } from "./tov-command-collection-search"
import { TovCommandSearchResults } from "./tov-command-search-results"
import { TovCommandSpoilers } from "./tov-command-spoilers"

interface CommandSection {
    /** It is shown while one of these words is typed. */
    commands: string[]
    Section: ComponentType
}

/** What answers the palette's commands, in the order in which it is listed. A command without a line is not offered. */
export const COMMAND_SECTIONS: CommandSection[] = [
    { commands: ["search"], Section: TovCommandSearchResults },
    { commands: ["anime", "manga", "library"], Section: TovCommandCollectionSearch },
    // The magnet flow's line belongs here.
    { commands: ["logs", "issue", "droptorrent", "reload"], Section: TovCommandActions },
    { commands: ["spoilers"], Section: TovCommandSpoilers },
]
