import type { LocalFileMetadata } from "@/core/records/local-file"
import { applyEnumerationPattern } from "./enumeration-pattern"
import { isEpisodeType, matchesMetadataFilter, parseMetadataFilter } from "./metadata-filter"
import { type TextSearch, toSearchPattern } from "./search-pattern"

export interface SuperUpdateRule extends TextSearch {
    id: string
    /** The metadata field that the rule changes. */
    type: "episode" | "anidb" | "type"
    /** Filter that selects the files to change. In an "anidb" rule, the text or regular expression to replace. */
    searchText: string
    /** Filter for the files that an "anidb" rule changes. */
    anidbSearchText: string
    /** The new value or text. In an "episode" rule, a number or an instruction such as "increment=1". */
    replaceText: string
}

type MetadataEdit = (original: LocalFileMetadata, itemIndex: number) => LocalFileMetadata | undefined

const EDITS: Record<SuperUpdateRule["type"], (rule: SuperUpdateRule) => MetadataEdit> = {
    episode({ searchText, replaceText }) {
        return whereFilterHolds(searchText, ({ episode }, itemIndex) => ({
            episode: computeEpisodeValue(episode ?? 0, replaceText, itemIndex),
        }))
    },
    anidb(rule) {
        try {
            const pattern = toSearchPattern(rule, true)
            return whereFilterHolds(rule.anidbSearchText, (original, itemIndex) => {
                const aniDBEpisode = original.aniDBEpisode ?? ""
                if (aniDBEpisode.search(pattern) < 0) return undefined
                const replaced = aniDBEpisode.replace(pattern, rule.replaceText)
                return { aniDBEpisode: applyEnumerationPattern(replaced, itemIndex).trim() }
            })
        } catch (error) {
            console.warn("Invalid regex in AniDB edit:", rule.searchText, error)
            return () => undefined
        }
    },
    type({ searchText, replaceText }) {
        const type = isEpisodeType(replaceText) ? replaceText : "nc"
        return whereFilterHolds(searchText, () => ({ type }))
    },
}

function whereFilterHolds(filterText: string, edit: MetadataEdit): MetadataEdit {
    const filter = parseMetadataFilter(filterText)
    return (original, itemIndex) => (matchesMetadataFilter(original, filter) ? edit(original, itemIndex) : undefined)
}

/**
 * Parse each rule only once, because it can apply to thousands of files. An invalid rule is then also logged only once.
 */
const readRules = new WeakMap<SuperUpdateRule, MetadataEdit>()

function readRule(rule: SuperUpdateRule): MetadataEdit {
    const edit = readRules.get(rule) ?? EDITS[rule.type](rule)
    readRules.set(rule, edit)
    return edit
}

/**
 * Applies each rule to the original metadata, not to the result of the previous rule. If several rules change the same
 * field, the last one takes effect.
 */
export function computeNewMetadata(
    original: LocalFileMetadata | null | undefined,
    rules: SuperUpdateRule[],
    itemIndex: number,
): LocalFileMetadata | null | undefined {
    return original && Object.assign({}, original, ...rules.map((rule) => readRule(rule)(original, itemIndex)))
}

export function computeEpisodeValue(episode: number, instruction: string, itemIndex: number): number {
    const [, order, numberText = ""] = /^(increment=|decrement=|start=|)(.*)/.exec(instruction) ?? []
    const number = Number.parseInt(numberText, 10)
    return Math.max(0, Math.floor(follow()) || 0)

    function follow(): number {
        if (Number.isNaN(number)) return episode
        if (order === "increment=") return episode + number
        if (order === "decrement=") return episode - number
        return order === "start=" ? number + itemIndex : number
    }
}
