import { MEDIA_TAGS } from "../media-tags"

const ALL_TAGS = MEDIA_TAGS.map(({ name }) => name)
const TAGS_FOR_EVERYONE = MEDIA_TAGS.filter(({ isAdult }) => !isAdult).map(({ name }) => name)

/** The names of the tags that a screen offers, which wants those of adult content or not. */
export function getOfferedTags(includesAdult: boolean): string[] {
    return includesAdult ? ALL_TAGS : TAGS_FOR_EVERYONE
}
