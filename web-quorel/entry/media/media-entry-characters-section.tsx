/*
 * Renders a grid of character cards from AniList details, each with a picture, name, optional age
 * and role. The section filters and limits the characters, then CharacterItem lays out one card
 * and CharacterName decides between a link and plain text. Extra div props given to the section
 * are passed on to every card, not to the section element itself. The theme settings are read in
 * each card, where they decide whether it gets its own background.
 */
import { Heart } from "lucide-react"
import type { ComponentProps } from "react"
import { toWebAddress } from "@/core/browser/web-address"
import type { AnilistMediaDetails, MediaCharacterEdge } from "@/core/records/anilist-details"
import { useThemeSettings } from "@/core/state/theme-settings"
import { needsPanelOverBackground } from "@/entry/media/page-picture"
import { cn } from "@/ui/foundation/class-names"
import { MediaEntryDetailsSkeleton } from "@/ui/layout/media-entry-details-skeleton"
import { languageOf } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

const MAX_CHARACTERS = 10

export type MediaEntryCharactersSectionProps = ComponentProps<"div"> & {
    /**
     * Only the characters are needed, so details of anime and manga both fit.
     */
    details?: Pick<AnilistMediaDetails<unknown>, "characters"> | null
    isMangaPage?: boolean
    loading?: boolean
}

/** Shows main and supporting characters of an anime or manga. */
export function MediaEntryCharactersSection({
    details,
    isMangaPage = false,
    loading = false,
    ...itemProps
}: MediaEntryCharactersSectionProps) {
    // The skeleton appears only without details, so a reload keeps the cards on screen. Once
    // loading ends without details, the list below is empty and nothing is shown.
    if (loading && !details) return <MediaEntryDetailsSkeleton isMangaPage={isMangaPage} showCards={false} />

    // Filtering comes before the cut to MAX_CHARACTERS, so background characters don't use up
    // places. The title is left out along with the grid if no one remains.
    const characters = (details?.characters?.edges ?? []).filter(({ role }) => role === "MAIN" || role === "SUPPORTING")
    if (characters.length === 0) return null
    return (
        <section className="space-y-stack">
            <h2 data-media-entry-characters-section-title className="font-semibold text-2xl">
                Characters
            </h2>
            <div
                data-media-entry-characters-section-grid
                className={cn(
                    "grid grid-cols-1 gap-4 md:grid-cols-2 lg:grid-cols-3",
                    isMangaPage ? "xl:grid-cols-2" : "xl:grid-cols-4 2xl:grid-cols-5",
                )}
            >
                {characters.slice(0, MAX_CHARACTERS).map((character) => (
                    <CharacterItem
                        key={character.node?.id ?? character.node?.name?.full}
                        character={character}
                        {...itemProps}
                    />
                ))}
            </div>
        </section>
    )
}

/**
 * className is separated from the other props so that it joins the card's own classes, while rest
 * can't replace them.
 */
function CharacterItem({
    character: { role, node },
    className,
    ...rest
}: ComponentProps<"div"> & { character: MediaCharacterEdge }) {
    const hasPanel = needsPanelOverBackground(useThemeSettings())
    const name = node?.name?.full
    return (
        <div
            data-media-entry-characters-section-grid-item
            {...rest}
            className={cn("flex items-center gap-4 rounded-lg", hasPanel && "bg-background p-2", className)}
        >
            <div className="relative size-20 shrink-0 overflow-hidden rounded-lg bg-subtle picture-edge">
                <TovImage
                    src={node?.image?.large ?? ""}
                    alt="episode image"
                    fill
                    placeholder={shimmerPlaceholder(700, 475)}
                    className="object-cover object-center"
                />
            </div>
            <div className="min-w-0 space-y-0.5">
                <p className="flex items-center gap-1.5 font-semibold text-[0.9375rem] text-gray-50 leading-5">
                    <CharacterName name={name} address={toWebAddress(node?.siteUrl)} />
                    {node?.isFavourite && (
                        <Heart aria-label="Favourite" className="size-3.5 shrink-0 fill-pink-400 text-pink-400" />
                    )}
                </p>
                {node?.age && <p className="text-muted-highlight text-sm">{node.age} years old</p>}
                <p className="text-muted text-xs lowercase first-letter:uppercase">{role}</p>
            </div>
        </div>
    )
}

/**
 * Missing and non-web URLs both arrive as undefined, because toWebAddress filters them, and leave
 * the name as text. A link opens in a new tab that can't reach this page through window.opener.
 * Both forms carry the name's language, which helps browsers choose glyphs and screen readers
 * choose a pronunciation.
 */
function CharacterName({ name, address }: { name: string | null | undefined; address: string | undefined }) {
    const language = languageOf(name)
    if (!address) return <span lang={language}>{name}</span>
    return (
        <a
            href={address}
            target="_blank"
            rel="noopener noreferrer"
            lang={language}
            className="rounded-sm focus-ring hover:underline"
        >
            {name}
        </a>
    )
}
