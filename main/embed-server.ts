import { once } from "node:events"
import { createServer } from "node:http"
import type { AddressInfo } from "node:net"

const LOCAL_EMBED_HOST = "127.0.0.1"

/** YouTube's host for embedded videos in privacy-enhanced mode. */
const TRAILER_HOST = "https://www.youtube-nocookie.com"

let port: number | undefined

export const getLocalServerPort = () => port

/**
 * Starts a server for the pages that embed trailers, because YouTube doesn't allow embedding in pages with an `app:`
 * URL. Returns the server's port.
 */
export async function startLocalServer(): Promise<number> {
    const server = createServer((request, response) => {
        const id = request.url?.match(/^\/player\/([\w-]+)/)?.[1]
        if (id) response.writeHead(200, { "Content-Type": "text/html" }).end(drawPlayerPage(id))
        else response.writeHead(404).end("Not found")
    })
    server.listen(0, LOCAL_EMBED_HOST)
    await once(server, "listening")
    port = (server.address() as AddressInfo).port
    console.log("Local server running at", `http://${LOCAL_EMBED_HOST}:${port}`)
    return port
}

export function isAllowedLocalEmbedURL(rawURL: string) {
    if (port === undefined || !URL.canParse(rawURL)) return false
    const url = new URL(rawURL)
    return url.origin === `http://${LOCAL_EMBED_HOST}:${port}` && url.pathname.startsWith("/player/")
}

function getEmbedPath(id: string) {
    const silentLoop = (video: string, quality = "") =>
        `/embed/${video}?autoplay=1&controls=0&mute=1&disablekb=1&loop=1${quality}&playlist=${video}&cc_lang_pref=ja&enablejsapi=true`

    if (id.startsWith("compact_")) return silentLoop(id.slice("compact_".length), "&vq=medium")
    if (id.startsWith("banner_")) return silentLoop(id.slice("banner_".length))
    return `/embed/${id}?autoplay=1&enablejsapi=1&autoplay=1&playsinline=1&modestbranding=1&rel=0e`
}

function drawPlayerPage(id: string) {
    const source = `${process.env.QUOREL_TRAILER_HOST || TRAILER_HOST}${getEmbedPath(id)}`
    return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<title>Trailer</title>
<style>
html, body { margin: 0; height: 100%; background: black; }
iframe { display: block; width: 100%; height: 100%; border: 0; }
</style>
</head>
<body><iframe src="${source}" allow="autoplay; encrypted-media; picture-in-picture" allowfullscreen></iframe></body>
</html>
`
}
