import type { ComponentType } from "react"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { slotWhen } from "@/ui/layout/place"
import { TovCommandActions } from "./tov-command-actions"
import { TovCommandCollectionSearch } from "./tov-command-collection-search"
import { TovCommandSearchResults } from "./tov-command-search-results"
import { TovCommandSpoilers } from "./tov-command-spoilers"

const TovCommandMagnetFlow = slotWhen(tovCommandOpenAtom, () =>
    import("./magnet/tov-command-magnet-flow").then((module) => module.TovCommandMagnetFlow),
)

interface CommandSection {
    /** Commands that show this section. */
    commands: string[]
    Section: ComponentType
}

/** The palette's sections for commands. Commands without a section aren't offered. */
export const COMMAND_SECTIONS: CommandSection[] = [
    { commands: ["search"], Section: TovCommandSearchResults },
    { commands: ["anime", "manga", "library"], Section: TovCommandCollectionSearch },
    { commands: ["magnet"], Section: TovCommandMagnetFlow },
    { commands: ["logs", "issue", "droptorrent", "reload"], Section: TovCommandActions },
    { commands: ["spoilers"], Section: TovCommandSpoilers },
]
