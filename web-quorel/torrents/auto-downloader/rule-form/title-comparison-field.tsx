import { Field } from "@/ui/form/field"
import { ChoiceText } from "./choice-text"

export function TitleComparisonField() {
    return (
        <Field.RadioCards
            name="titleComparisonType"
            label="Type of search"
            options={COMPARISON_TYPES}
            itemContainerClass="md:w-full"
        />
    )
}

const COMPARISON_TYPES = [
    {
        value: "likely",
        label: (
            <ChoiceText title="Most likely">
                The torrent name will be parsed and analyzed using a comparison algorithm
            </ChoiceText>
        ),
    },
    {
        value: "contains",
        label: (
            <ChoiceText title="Exact match">
                The torrent name must contain the comparison title you set (case insensitive)
            </ChoiceText>
        ),
    },
]
