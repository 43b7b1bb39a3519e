import type { AnimeMedia } from "@/core/records/anime-media"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { ChoiceText } from "./choice-text"
import { RuleBox } from "./rule-box"
import { ValueListField } from "./value-list-field"

/**
 * Selects the episodes to download. Grayed out for movies and anime with a single episode, because they offer no
 * choice. Not grayed out while "Select" is chosen, so that users who chose it for another anime can undo it.
 */
export function RuleEpisodesBox({ media }: { media: AnimeMedia }) {
    const episodeType = useWatch({ name: "episodeType" })
    const isSingle = media.format === "MOVIE" || media.episodes === 1
    const isGrayedOut = isSingle && episodeType !== "selected"
    return (
        <RuleBox title="Episodes" className={isGrayedOut ? "pointer-events-none opacity-50" : undefined}>
            <Field.RadioCards
                name="episodeType"
                label="Episodes to look for"
                options={EPISODE_TYPES}
                itemContainerClass="md:w-full"
            />
            {episodeType === "selected" && (
                <ValueListField name="episodeNumbers" type="number" label="Episode numbers" />
            )}
            {episodeType === "recent" && (
                <Field.Number
                    name="customEpisodeNumberAbsoluteOffset"
                    label="Episode number absolute offset"
                    help="For example, if the release group starts numbering at 13 instead of 1, set this to 12."
                    hideControls
                    clampValueOnBlur={false}
                />
            )}
        </RuleBox>
    )
}

const EPISODE_TYPES = [
    {
        value: "recent",
        label: <ChoiceText title="Recent releases">New episodes you have not yet watched</ChoiceText>,
    },
    {
        value: "selected",
        label: <ChoiceText title="Select">Only the specified episodes that aren't in your library</ChoiceText>,
    },
]
