import { PICTURES_ADDRESS } from "../library/pictures"

const MEDIA_PICTURE = new RegExp(`^${PICTURES_ADDRESS}(?=anime/|manga/)`)

/**
 * Replaces the URLs of media pictures with those of copies on the server's machine, which are available without an
 * internet connection.
 */
export function replacePictureUrls(reply: unknown): unknown {
    return JSON.parse(JSON.stringify(reply ?? null), (_, value) =>
        typeof value === "string" ? value.replace(MEDIA_PICTURE, "{{LOCAL_ASSETS}}/") : value,
    )
}
