/*
 * Lets the user turn spoiler hiding on or off for the anime whose page is open. The first argument
 * narrows the two options, and without an argument usage lines are added. Selecting an option
 * stores the choice for that anime and closes the palette.
 */
import { useSetSpoilersForMedia, useSpoilersUnhidden } from "@/entry/episodes/spoiler-hiding"
import { TovCommandHelpLine } from "@/entry/palette/tov-command-help-line"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandRow } from "./tov-command-row"
import { useShownAnimeId } from "./use-shown-anime-id"

/**
 * "on" refers to the hiding: it hides spoilers, and "off" reveals them.
 */
const OPTIONS = [
    { name: "on", description: "rehide spoilers for this anime" },
    { name: "off", description: "unhide spoilers for this anime" },
]

/** Items that hide or show spoilers for the anime whose page is open. */
export function TovCommandSpoilers() {
    const { command, select } = useTovCommandContext()
    const mediaId = useShownAnimeId()
    // The stored state says whether spoilers are unhidden, so a true value means that hiding is
    // "off".
    const current = useSpoilersUnhidden(mediaId) ? "off" : "on"
    const { setSpoilersForMedia } = useSetSpoilersForMedia()

    // Comes after the hooks, which must run in the same order on each render.
    if (!mediaId) return null
    const typed = command.args[0]?.toLowerCase() ?? ""
    // "OF" is lowered to "of" and leaves only "off", while "o" leaves both. "x" matches neither,
    // and the list below then falls back to both options.
    const matches = OPTIONS.filter(({ name }) => name.startsWith(typed))
    return (
        <>
            <TovCommandHelpLine
                command="/spoilers off"
                description="unhide spoilers for the current anime"
                show={!typed}
            />
            <TovCommandHelpLine
                command="/spoilers on"
                description="rehide spoilers for the current anime"
                show={!typed}
            />
            <CommandGroup heading="Spoilers">
                {(matches.length > 0 ? matches : OPTIONS).map(({ name, description }) => (
                    <TovCommandRow
                        key={name}
                        id={`spoilers-${name}`}
                        hint={name === current ? "current" : description}
                        onSelect={() => select(() => setSpoilersForMedia(mediaId, name === "on"))}
                    >
                        /spoilers {name}
                    </TovCommandRow>
                ))}
            </CommandGroup>
        </>
    )
}
