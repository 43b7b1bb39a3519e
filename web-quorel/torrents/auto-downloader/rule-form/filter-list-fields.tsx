import {
    ADDITIONAL_TERM_PRESETS,
    EXCLUDE_TERM_PRESETS,
    RELEASE_GROUP_PRESETS,
    RESOLUTION_PRESETS,
} from "./filter-presets"
import { RuleBox } from "./rule-box"
import { ValueListField } from "./value-list-field"

interface FilterFieldProps {
    name: string
}

export function ReleaseGroupsField({ name }: FilterFieldProps) {
    return (
        <RuleBox
            title="Release Groups"
            description="List of release groups to look for. If empty, any release group will be accepted."
        >
            <ValueListField
                name={name}
                type="text"
                placeholder="e.g. SubsPlease"
                separatorText="OR"
                suggestions={RELEASE_GROUP_PRESETS}
            />
        </RuleBox>
    )
}

export function ResolutionsField({ name }: FilterFieldProps) {
    return (
        <RuleBox
            title="Resolutions"
            description="List of resolutions to look for. If empty, the highest resolution will be accepted."
        >
            <ValueListField
                name={name}
                type="text"
                placeholder="e.g. 1080p"
                separatorText="OR"
                suggestions={RESOLUTION_PRESETS}
            />
        </RuleBox>
    )
}

export function AdditionalTermsField({ name }: FilterFieldProps) {
    return (
        <RuleBox
            title="Video, Audio, Source, Subs"
            description={
                <>
                    <strong className="font-semibold text-muted-highlight">
                        All options must be included for the torrent to be accepted.
                    </strong>{" "}
                    Within each option, you can include variations separated by commas. (Case insensitive)
                </>
            }
        >
            <TermListField name={name} presets={ADDITIONAL_TERM_PRESETS} />
        </RuleBox>
    )
}

export function ExcludeTermsField({ name }: FilterFieldProps) {
    return (
        <RuleBox
            title="Exclude Terms"
            description={
                <>
                    <strong className="font-semibold text-muted-highlight">
                        All options must be included for the torrent to be rejected.
                    </strong>{" "}
                    Torrents containing any of these terms will be rejected. (Case insensitive)
                </>
            }
        >
            <TermListField name={name} presets={EXCLUDE_TERM_PRESETS} />
        </RuleBox>
    )
}

function TermListField({ name, presets }: FilterFieldProps & { presets: { label: string; value: string }[] }) {
    return (
        <ValueListField
            name={name}
            type="text"
            placeholder="e.g. H265,H.265,H 265,x265"
            separatorText="AND"
            suggestions={presets.map(({ value }) => value)}
            suggestionLabels={presets.map(({ label }) => label)}
        />
    )
}
