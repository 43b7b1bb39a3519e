import { getServerBaseUrl } from "./server-address"

const LOCAL_ASSETS_PLACEHOLDER = "{{LOCAL_ASSETS}}"

/** Returns the full URL of an image that the server has saved for offline use. Other URLs are returned unchanged. */
export function resolveLocalAssetsUrl(image: string): string {
    if (!image.startsWith(LOCAL_ASSETS_PLACEHOLDER)) return image
    return `${getServerBaseUrl()}/offline-assets${image.slice(LOCAL_ASSETS_PLACEHOLDER.length)}`
}

/** Returns the URL of a file in the server's asset folder. The whole path is encoded as a single segment. */
export function getAssetUrl(path: string): string {
    const relativePath = path.replaceAll("\\", "/").replace(/^\//, "")
    const segment = encodeURIComponent(relativePath).replaceAll("(", "%28").replaceAll(")", "%29")
    return `${getServerBaseUrl()}/assets/${segment}`
}
