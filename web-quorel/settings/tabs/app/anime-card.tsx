/*
 * Offers the anime display settings: spoilers, audience score, adult content and trailers. The
 * switches are fields of the surrounding form and are linked to it by name, so the card must be
 * rendered inside one. Two of the values are also watched, because they decide whether the more
 * detailed switches below them are shown.
 */
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../../settings-card"
import { Indented } from "../indented"

export function AnimeCard() {
    // Values come back in the order of the names, so both lists must be changed together. They
    // follow unsaved changes too. For example, [true, false] shows the four spoiler switches and
    // hides the blur switch, and undefined counts as off.
    const [hidesSpoilers, showsAdultContent]: (boolean | undefined)[] = useWatch({
        name: ["hideAnimeSpoilers", "enableAdultContent"],
    })
    // SettingsCard makes a row of each direct child, so this card has four. The `div` wrappers
    // keep a main switch and its dependent switches in one row; without them, the indented group
    // would become a separate row.
    return (
        <SettingsCard title="Anime">
            <div data-settings-hide-anime-spoilers>
                <Field.Switch
                    side="right"
                    name="hideAnimeSpoilers"
                    label="Hide anime spoilers"
                    help="Use spoiler-safe episode art and text across continue watching, entry episode lists, and missing episodes."
                />
                {hidesSpoilers && (
                    <Indented>
                        <Field.Switch side="right" name="hideAnimeSpoilerThumbnails" label="Hide thumbnails" />
                        <Field.Switch side="right" name="hideAnimeSpoilerTitles" label="Hide titles" />
                        <Field.Switch side="right" name="hideAnimeSpoilerDescriptions" label="Hide descriptions" />
                        <Field.Switch
                            side="right"
                            name="hideAnimeSpoilerSkipNextEpisode"
                            label="Skip next episode"
                            help="Start hiding spoilers from the episode after the next one."
                        />
                    </Indented>
                )}
            </div>
            <Field.Switch
                side="right"
                name="hideAudienceScore"
                label="Hide audience score"
                help="If enabled, the audience score will be hidden until you decide to view it."
            />
            <div>
                <Field.Switch
                    side="right"
                    name="enableAdultContent"
                    label="Enable adult content"
                    help="If disabled, adult content will be hidden from search results and your library."
                />
                {showsAdultContent && (
                    <Indented>
                        <Field.Switch side="right" name="blurAdultContent" label="Blur adult content" />
                    </Indented>
                )}
            </div>
            <Field.Switch side="right" name="disableAnimeCardTrailers" label="Disable anime card trailers" />
        </SettingsCard>
    )
}
