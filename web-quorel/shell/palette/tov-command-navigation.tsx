/*
 * Offers the app's screens by typed command, and rows that go back or forward in the history. The
 * history rows can appear twice: first as a match for the typed command, then at the end, where
 * they run only after the user has moved to them. Each selection keeps the palette open with an
 * empty input, so that the user can go on from the new page.
 */
import { ArrowLeft } from "lucide-react"
import type { ComponentProps } from "react"
import { useRouter } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandRow } from "./tov-command-row"

/**
 * The flag is what the user types after the slash, and it also serves as key and row id, so it
 * must be unique. It can differ from the name: "Advanced search" is found with "/search".
 */
const TOV_COMMAND_SCREENS = [
    { name: "Home", route: "/", flag: "home" },
    { name: "Schedule", route: "/schedule", flag: "schedule" },
    { name: "Settings", route: "/settings", flag: "settings" },
    { name: "Manga", route: "/manga", flag: "manga" },
    { name: "Discover", route: "/discover", flag: "discover" },
    { name: "My lists", route: "/lists", flag: "lists" },
    { name: "Auto Downloader", route: "/auto-downloader", flag: "auto-downloader" },
    { name: "Torrent list", route: "/torrent-list", flag: "torrent-list" },
    { name: "Scan summaries", route: "/scan-summaries", flag: "scan-summaries" },
    { name: "Extensions", route: "/extensions", flag: "extensions" },
    { name: "Advanced search", route: "/search", flag: "search" },
]

/** Items that open the main pages, or go back or forward. */
export function TovCommandNavigation() {
    // "/ba" shows "Go back" as a match and both history rows at the end. "/back" shows only the
    // match, because the pair at the end is dropped for a complete command.
    const { command } = useTovCommandContext().command
    return (
        <>
            {command.startsWith("ba") && (
                <CommandGroup heading="Navigation">
                    <GoBack id="matching-back" />
                </CommandGroup>
            )}
            {command.startsWith("fo") && (
                <CommandGroup heading="Navigation">
                    <GoForward id="matching-forward" />
                </CommandGroup>
            )}
            <Screens />
            {command !== "back" && command !== "forward" && (
                <CommandGroup heading="Navigation">
                    <GoBack id="back" data-only-by-hand />
                    <GoForward id="forward" data-only-by-hand />
                </CommandGroup>
            )}
        </>
    )
}

function Screens() {
    const { command: typed, select } = useTovCommandContext()
    const { push } = useRouter()
    // An unknown status counts as online.
    const isOffline = useServerStatus()?.isOffline === true
    // Compares flags and not names, and keeps the order of the list: "/se" gives Settings, then
    // Advanced search.
    const screens = TOV_COMMAND_SCREENS.filter(({ flag }) => flag.startsWith(typed.command))

    // Screens are offered only for a slash command without arguments, so "/settings now" lists
    // none. Plain text lists none either.
    if (isOffline || !typed.isCommand || typed.args.length > 0 || screens.length === 0) return null
    return (
        <CommandGroup heading="Screens">
            {screens.map(({ name, route, flag }) => (
                <TovCommandRow
                    key={flag}
                    id={`screen-${flag}`}
                    hint={flag === typed.command ? "Enter" : `/${flag}`}
                    onSelect={() => select(() => push(route), { staysOpen: true })}
                >
                    {`Go to:\u00a0 ${name}`}
                </TovCommandRow>
            ))}
        </CommandGroup>
    )
}

/**
 * The parts in which the two copies of a history row differ. Their ids must differ, because "/ba"
 * shows both copies at once.
 */
type DirectionProps = Pick<ComponentProps<typeof TovCommandRow>, "id" | "data-only-by-hand">

function GoBack(row: DirectionProps) {
    const { select } = useTovCommandContext()
    const { back } = useRouter()
    return (
        <TovCommandRow {...row} icon={<ArrowLeft />} onSelect={() => select(back, { staysOpen: true })}>
            Go back
        </TovCommandRow>
    )
}

function GoForward(row: DirectionProps) {
    const { select } = useTovCommandContext()
    const { forward } = useRouter()
    return (
        <TovCommandRow
            {...row}
            icon={<ArrowLeft className="rotate-180" />}
            onSelect={() => select(forward, { staysOpen: true })}
        >
            Go forward
        </TovCommandRow>
    )
}
