/*
 * Draws the small labels of a torrent: resolution, seeders, instant availability and the terms in
 * its name. The components hold no state. Those for resolution, seeders and name terms render
 * nothing if their value is missing, so callers can pass optional data straight on; the
 * availability badge has no such check, and its caller decides whether to draw it. The name terms
 * come from `readTorrentTerms` without duplicates within each list, which lets the terms
 * themselves serve as React keys.
 */
import { AudioLines, Languages, Signal, SignalHigh, SignalLow, SignalMedium, SignalZero, Zap } from "lucide-react"
import type { ParsedTorrentName } from "@/core/records/torrent"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { Tooltip } from "@/ui/overlays/tooltip"
import { hasOneOf } from "./result-filters"
import { readTorrentTerms } from "./torrent-name-terms"

/**
 * An empty string counts as missing, so that no blank badge appears. The text is shown unchanged;
 * only the colour is derived from it.
 */
export function TorrentResolutionBadge({ resolution }: { resolution?: string | null }) {
    if (!resolution) return null
    return (
        <Badge data-torrent-item-resolution-badge intent={getResolutionIntent(resolution)}>
            {resolution}
        </Badge>
    )
}

/**
 * Looks for parts of the text, so "1080p" and "1920x1080" are both indigo. The order decides if
 * several match: a text with both "1080" and "2160" is indigo. A text that matches nothing, such
 * as "480p", is gray.
 */
function getResolutionIntent(resolution: string): BadgeProps["intent"] {
    if (resolution.includes("1080")) return "indigo"
    if (hasOneOf(resolution, "2160", "4k")) return "blue"
    return resolution.includes("720") ? "success" : "gray"
}

/**
 * Must stay sorted from the highest threshold down, because `find` takes the first entry that the
 * count reaches. In ascending order, every count from 1 up would get `SignalLow`. A count of 0
 * reaches no entry and falls back to `SignalZero`.
 */
const SIGNALS = [
    { from: 50, Icon: Signal },
    { from: 20, Icon: SignalHigh },
    { from: 5, Icon: SignalMedium },
    { from: 1, Icon: SignalLow },
]

/**
 * Sorted downwards for the same reason, but with steps of its own: 30 seeders give `SignalHigh` in
 * green, 7 give `SignalMedium` in orange, and 3 give `SignalLow` in the fallback red.
 */
const SEEDER_COLORS = [
    { from: 50, color: "text-indigo-300" },
    { from: 10, color: "text-green-300" },
    { from: 5, color: "text-orange-300" },
]

/** Shows the number of seeders. Hidden if the provider doesn't report it. */
export function TorrentSeedersBadge({ seeders }: { seeders?: number | null }) {
    // A count of -1 means the same as null or undefined here. 0 is a real count and passes, which
    // is why the text below can read "No seeders".
    if (seeders === -1 || seeders == null) return null
    const Icon = SIGNALS.find(({ from }) => seeders >= from)?.Icon ?? SignalZero
    const color = SEEDER_COLORS.find(({ from }) => seeders >= from)?.color ?? "text-red-300"
    return (
        <span data-torrent-item-seeders-badge className="flex items-center gap-1 tabular-nums">
            <span aria-hidden="true" className="relative size-4">
                <Signal className="absolute inset-0 size-4 opacity-25" />
                <Icon className={cn("absolute inset-0 size-4", color)} />
            </span>
            <span>
                <span className={cn("font-semibold", color)}>{seeders || "No"}</span>
                {seeders === 1 ? " seeder" : " seeders"}
            </span>
        </span>
    )
}

/**
 * The icon has no text, so the `img` role and the label name it for screen readers, while the
 * tooltip shows the same words to everyone else.
 */
export function DebridInstantAvailabilityBadge() {
    return (
        <Tooltip
            trigger={
                <span
                    role="img"
                    aria-label="Instantly available on Debrid service"
                    data-torrent-item-debrid-instant-availability-badge
                    className="grid size-6 place-items-center rounded-full bg-black/60 text-green-300"
                >
                    <Zap className="size-4 fill-current motion-safe:animate-pulse" />
                </span>
            }
        >
            Instantly available on Debrid service
        </Tooltip>
    )
}

/** Shows the video, audio and subtitle terms in the torrent's name. */
export function TorrentNameMetadataBadges({ metadata }: { metadata?: ParsedTorrentName | null }) {
    if (!metadata) return null
    // `languages` is either empty or has at least two entries. Two get a badge each; three or more
    // share one badge that lists them in its tooltip, and the `no-hover` classes swap the badge's
    // text for the list itself.
    const { languages, video, audio, audioTracks, isDubbed, hasMultiSubs } = readTorrentTerms(metadata)
    // Every group below may be empty, and `empty:hidden` then removes the container, so that it
    // takes up no gap in the parent's layout.
    return (
        <div
            data-torrent-preview-item-metadata
            className="ml-auto flex flex-wrap items-center justify-end gap-1.5 empty:hidden"
        >
            {languages.length === 2 &&
                languages.map((language) => (
                    <Badge key={language} size="sm" leftIcon={<Languages />}>
                        {language}
                    </Badge>
                ))}
            {video.map((term) => (
                <Badge key={term} size="sm">
                    {term}
                </Badge>
            ))}
            {audio.map((term) => (
                <Badge key={term} size="sm" intent="basic" className="px-0.5">
                    {term}
                </Badge>
            ))}
            {languages.length > 2 && (
                <Tooltip
                    trigger={
                        <Badge
                            size="sm"
                            leftIcon={<Languages />}
                            className="no-hover:h-auto no-hover:rounded-lg no-hover:whitespace-normal"
                        >
                            <span className="no-hover:hidden">Languages</span>
                            <span className="hidden no-hover:inline">{languages.join(", ")}</span>
                        </Badge>
                    }
                >
                    {languages.join(", ")}
                </Tooltip>
            )}
            {audioTracks.map((tracks) => (
                <Badge key={tracks} size="sm" intent="blue" leftIcon={<AudioLines />}>
                    {tracks}
                </Badge>
            ))}
            {isDubbed && (
                <Badge size="sm" intent="blue">
                    Dubbed
                </Badge>
            )}
            {hasMultiSubs && (
                <Badge size="sm" intent="blue">
                    Multi Subs
                </Badge>
            )}
        </div>
    )
}
