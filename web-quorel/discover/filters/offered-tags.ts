import { MEDIA_TAGS } from "../media-tags"

const ALL_TAGS = MEDIA_TAGS.map(({ name }) => name)
const ADULT_TAGS = new Set(MEDIA_TAGS.filter(({ isAdult }) => isAdult).map(({ name }) => name))
const TAGS_FOR_EVERYONE = ALL_TAGS.filter((name) => !ADULT_TAGS.has(name))

/** Returns the names of the tags that the user can select, with or without adult tags. */
export function getOfferedTags(includesAdult: boolean): string[] {
    return includesAdult ? ALL_TAGS : TAGS_FOR_EVERYONE
}

/** Removes adult tags if adult content isn't included, so that hidden tags don't filter the results. */
export function keepOfferedTags<Chosen extends string[] | null | undefined>(chosen: Chosen, includesAdult: boolean) {
    return includesAdult ? chosen : chosen?.filter((name) => !ADULT_TAGS.has(name))
}
