/*
 * Renders the sections of the auto-select form that follow the provider list. They take no props:
 * each field reads and changes its own member of the shared edited profile through
 * `useEditedMember`, and the term lists are chosen by name. The form's editor fills that state
 * before it renders these sections and reads it again on submit, so changes made here are sent
 * only on saving.
 */
import { ReleaseThresholds } from "@/torrents/release-thresholds"
import { Checkbox } from "@/ui/fields/checkbox"
import { Separator } from "@/ui/layout/separator"
import { AutoSelectPreferenceSelect } from "./auto-select-preference-select"
import { CaptionedBox } from "./captioned-box"
import { useEditedMember } from "./edited-auto-select-profile"
import { OrderedTermListEditor } from "./ordered-term-list-editor"

export function ReleasePreferences() {
    return (
        <CaptionedBox caption="Release Preferences">
            <OrderedTermListEditor list="releaseGroups" />
            <OrderedTermListEditor list="resolutions" />
            <OrderedTermListEditor list="excludeTerms" />
        </CaptionedBox>
    )
}

/**
 * Pairs each term list with a checkbox that makes it a condition: as the help texts say, a release
 * that matches none of the preferred terms is then rejected.
 */
export function MetadataPreferences() {
    return (
        <CaptionedBox caption="Metadata Preferences">
            <OrderedTermListEditor list="preferredLanguages" />
            <RequiredMatch
                member="requireLanguage"
                label="Require language match"
                help="Reject if no preferred language is found"
            />
            <Separator />
            <OrderedTermListEditor list="preferredCodecs" />
            <RequiredMatch
                member="requireCodec"
                label="Require codec match"
                help="Reject if no preferred codec is found"
            />
            <Separator />
            <OrderedTermListEditor list="preferredSources" />
            <RequiredMatch
                member="requireSource"
                label="Require source match"
                help="Reject if no preferred source is found"
            />
        </CaptionedBox>
    )
}

interface RequiredMatchProps {
    /**
     * Limited to the members that hold a boolean, since the checkbox writes `true` or `false` to
     * whichever one is named.
     */
    member: "requireLanguage" | "requireCodec" | "requireSource"
    label: string
    help: string
}

function RequiredMatch({ member, label, help }: RequiredMatchProps) {
    const [isRequired, setRequired] = useEditedMember(member)
    // The comparison with `true` stores a strict boolean: any other state the checkbox reports
    // counts as not required.
    return (
        <Checkbox
            label={label}
            help={help}
            value={isRequired}
            onValueChange={(checked) => setRequired(checked === true)}
        />
    )
}

export function SpecialPreferences() {
    const [multipleAudio, setMultipleAudio] = useEditedMember("multipleAudioPreference")
    const [multipleSubs, setMultipleSubs] = useEditedMember("multipleSubsPreference")
    const [batches, setBatches] = useEditedMember("batchPreference")
    // This preference is offered without "only", which leaves four choices: neutral, prefer, avoid
    // and never. The other three offer all five.
    const [bestReleases, setBestReleases] = useEditedMember("bestReleasePreference")
    return (
        <CaptionedBox caption="Special Preferences">
            <div className="grid gap-4 sm:grid-cols-2">
                <AutoSelectPreferenceSelect label="Multiple Audio" value={multipleAudio} onChange={setMultipleAudio} />
                <AutoSelectPreferenceSelect
                    label="Multiple Subtitles"
                    value={multipleSubs}
                    onChange={setMultipleSubs}
                />
                <AutoSelectPreferenceSelect label="Batches" value={batches} onChange={setBatches} />
                <AutoSelectPreferenceSelect
                    label="Best Releases"
                    value={bestReleases}
                    onChange={setBestReleases}
                    without={["only"]}
                />
            </div>
        </CaptionedBox>
    )
}

export function Thresholds() {
    // Each hook result is passed on whole, as a pair of value and setter. The calls sit inside the
    // JSX but are still hooks, so they must run unconditionally and in the same order on every
    // render.
    return (
        <CaptionedBox caption="Thresholds">
            <ReleaseThresholds
                minSeeders={useEditedMember("minSeeders")}
                minSize={useEditedMember("minSize")}
                maxSize={useEditedMember("maxSize")}
            />
        </CaptionedBox>
    )
}
