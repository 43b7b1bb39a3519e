import { MEDIA_TAGS } from "../media-tags"

const ALL_TAGS = MEDIA_TAGS.map(({ name }) => name)
const ADULT_TAGS = new Set(MEDIA_TAGS.filter(({ isAdult }) => isAdult).map(({ name }) => name))
const TAGS_FOR_EVERYONE = ALL_TAGS.filter((name) => !ADULT_TAGS.has(name))

/** The names of the tags that a screen offers, which wants those of adult content or not. */
export function getOfferedTags(includesAdult: boolean): string[] {
    return includesAdult ? ALL_TAGS : TAGS_FOR_EVERYONE
}

/** What remains of the chosen tags while those of adult content aren't offered: nobody sees that these narrow. */
export function keepOfferedTags<Chosen extends string[] | null | undefined>(chosen: Chosen, includesAdult: boolean) {
    return includesAdult ? chosen : chosen?.filter((name) => !ADULT_TAGS.has(name))
}
