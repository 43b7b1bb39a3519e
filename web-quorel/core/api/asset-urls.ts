import { getServerBaseUrl } from "./server-address"

const LOCAL_ASSETS_PLACEHOLDER = "{{LOCAL_ASSETS}}"

/** The address of a picture as the server names it: offline mode keeps its pictures on the server's machine. */
export function resolveLocalAssetsUrl(image: string): string {
    if (!image.startsWith(LOCAL_ASSETS_PLACEHOLDER)) return image
    return `${getServerBaseUrl()}/offline-assets${image.slice(LOCAL_ASSETS_PLACEHOLDER.length)}`
}

/** The address of a file in the server's asset folder. The whole path travels as one segment. */
export function getAssetUrl(path: string): string {
    const relativePath = path.replaceAll("\\", "/").replace(/^\//, "")
    const segment = encodeURIComponent(relativePath).replaceAll("(", "%28").replaceAll(")", "%29")
    return `${getServerBaseUrl()}/assets/${segment}`
}
