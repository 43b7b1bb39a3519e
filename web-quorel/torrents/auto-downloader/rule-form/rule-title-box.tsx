import type { AnimeMedia } from "@/core/records/anime-media"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { languageOf } from "@/ui/media/media-text"
import { RuleBox } from "./rule-box"
import { TitleComparisonField } from "./title-comparison-field"

export function RuleTitleBox({ media }: { media: AnimeMedia }) {
    const titleComparisonType = useWatch({ name: "titleComparisonType" })
    const titles = new Set([media.title?.english, media.title?.romaji, ...(media.synonyms ?? [])].filter(Boolean))
    return (
        <RuleBox title="Title">
            <Field.Text name="comparisonTitle" label="Comparison title" />
            <TitleComparisonField />
            {titleComparisonType === "likely" && (
                <div className="text-muted text-sm">
                    <p>Will also use these titles:</p>
                    <ul className="mt-1 list-inside list-disc">
                        {Array.from(titles, (title) => (
                            <li key={title} lang={languageOf(title)} className="text-muted-highlight">
                                {title}
                            </li>
                        ))}
                    </ul>
                </div>
            )}
        </RuleBox>
    )
}
