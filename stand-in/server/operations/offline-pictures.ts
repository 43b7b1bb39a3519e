import { PICTURES_ADDRESS } from "../library/pictures"

const MEDIA_PICTURE = new RegExp(`^${PICTURES_ADDRESS}(?=anime/|manga/)`)

/** Without the network, the pictures of media come from the copies on the server's machine. */
export function nameStoredPictures(reply: unknown): unknown {
    return JSON.parse(JSON.stringify(reply ?? null), (_, value) =>
        typeof value === "string" ? value.replace(MEDIA_PICTURE, "{{LOCAL_ASSETS}}/") : value,
    )
}
