import { SortableValueList } from "@/ui/form/sortable-value-list"
import { useEditedMember } from "./edited-auto-select-profile"
import { LabelledList } from "./labelled-list"

const TERM_LISTS = {
    releaseGroups: {
        label: "Release Groups (ordered)",
        help: "Preferred groups in order of priority",
        kind: "releaseGroup",
        itemName: "release group",
        presets: ["SubsPlease", "Erai-raws", "EMBER", "Judas", "ASW"],
    },
    resolutions: {
        label: "Resolutions (ordered)",
        help: "Preferred resolutions in order of priority",
        kind: "resolution",
        itemName: "resolution",
        presets: ["1080p", "720p", "480p"],
    },
    excludeTerms: {
        label: "Exclude Terms",
        help: "Exclude torrents with these terms",
        kind: "excludeTerm",
        itemName: "excluded term",
        placeholder: "e.g. CamRip, Cam RIP",
    },
    preferredLanguages: {
        label: "Preferred Languages (ordered)",
        help: "Ordered list of preferred languages",
        kind: "language",
        itemName: "language",
        presets: ["fr, french", "it, ita, italian", "de, ger, german", "es, spa, spanish"],
    },
    preferredCodecs: {
        label: "Preferred Codecs (ordered)",
        help: "Ordered list of preferred codecs (comma-separated alternatives)",
        kind: "codec",
        itemName: "codec",
        presets: ["HEVC, x265, H.265, 10-bit, 10 bit, 10bit"],
    },
    preferredSources: {
        label: "Preferred Sources (ordered)",
        help: "Ordered list of preferred sources (comma-separated alternatives)",
        kind: "source",
        itemName: "source",
        presets: ["BDRip, BD RIP, BluRay, Blu-Ray, Blu Ray, BD", "AT-X"],
    },
}

export function OrderedTermListEditor({ list }: { list: keyof typeof TERM_LISTS }) {
    const [items, setItems] = useEditedMember(list)
    const { label, help, ...texts } = TERM_LISTS[list]
    return (
        <LabelledList label={label} help={help}>
            <SortableValueList {...texts} items={items} onChange={setItems} addText="Add" />
        </LabelledList>
    )
}
