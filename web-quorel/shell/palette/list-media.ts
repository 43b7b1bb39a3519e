interface MediaList<Media> {
    entries?: ({ media?: Media | null } | null)[] | null
}

/** Returns the media of all lists without duplicates. */
export function listMedia<Media extends { id?: number | null }>(
    lists: (MediaList<Media> | null)[] | null | undefined,
): Media[] {
    const media = (lists ?? []).flatMap((list) => list?.entries ?? []).flatMap((entry) => entry?.media ?? [])
    return [...new Map(media.map((each) => [each.id, each])).values()]
}
