/*
 * Suggests slash commands that complete the command word typed so far. A fixed list is filtered on
 * each render by that word, by the commands that a palette section handles and by an optional
 * condition per command. Selecting a suggestion runs nothing: it writes the full command into the
 * input, which the palette then parses again to show the section of that command.
 */
import { CommandGroup } from "@/ui/overlays/command-menu"
import { COMMAND_SECTIONS } from "./command-sections"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandRow } from "./tov-command-row"
import { useShownAnimeId } from "./use-shown-anime-id"

interface OfferedCommand {
    command: string
    description: string
    /** An additional condition for offering the command. */
    isOffered?: (situation: { input: string; shownAnimeId: number | undefined }) => boolean
}

const TOV_COMMAND_LIST: OfferedCommand[] = [
    { command: "anime", description: "Find in your collection" },
    { command: "manga", description: "Find in your collection" },
    { command: "library", description: "Find in your anime library" },
    { command: "search", description: "Search on AniList" },
    { command: "magnet", description: "Stream or download via magnet link" },
    { command: "logs", description: "Copy the current logs" },
    { command: "issue", description: "Record an issue" },
    {
        command: "droptorrent",
        description: "Drop current torrentstream torrent",
        // Keeps the command out of the list until its first letter is typed, so that a lone "/"
        // doesn't offer it.
        isOffered: ({ input }) => input.startsWith("/d"),
    },
    { command: "reload", description: "Reload the page", isOffered: ({ input }) => input.startsWith("/r") },
    {
        command: "spoilers",
        description: "Toggle spoilers for this anime",
        // The command acts on the anime whose page is open, so it has no target elsewhere.
        isOffered: ({ shownAnimeId }) => shownAnimeId !== undefined,
    },
]

/**
 * Computed once, when the module loads. A command listed above that no section handles is never
 * offered, because selecting it would lead to no section.
 */
const HANDLED_COMMANDS = new Set(COMMAND_SECTIONS.flatMap(({ commands }) => commands))

/** Offers the commands that start with the typed word. */
export function TovCommandAutocomplete() {
    const { input, setInput, command: typed } = useTovCommandContext()
    const shownAnimeId = useShownAnimeId()
    // "/se" offers "/search". Once "/search" is complete, it is left out, because its own section
    // is already on screen.
    const offered = TOV_COMMAND_LIST.filter(
        ({ command, isOffered }) =>
            command !== typed.command &&
            command.startsWith(typed.command) &&
            HANDLED_COMMANDS.has(command) &&
            (isOffered?.({ input, shownAnimeId }) ?? true),
    )

    if (offered.length === 0) return null
    return (
        <CommandGroup heading="Autocomplete">
            {offered.map(({ command, description }) => (
                <TovCommandRow
                    key={command}
                    id={`autocomplete-${command}`}
                    hint={description}
                    onSelect={() => setInput(`/${command}`)}
                >
                    /{command}
                </TovCommandRow>
            ))}
        </CommandGroup>
    )
}
