/*
 * Answers each request, whatever its path, with one fixed page, and gives the caller the port and
 * a function to end the server.
 */
import { once } from "node:events"
import { createServer } from "node:http"
import type { AddressInfo } from "node:net"

const PAGE = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<title>qBittorrent Web UI</title>
<style>
    body { margin: 0; padding: 2rem; background: #1e2227; color: #d8dee6; font: 15px/1.6 sans-serif }
    a { color: #8fb8ff }
</style>
<h1>qBittorrent</h1>
<p>Here, the sample qBittorrent would list its torrents.</p>
<p><a href="/help" target="_blank">Help</a> opens in a window of its own.</p>
</html>`

/** Simulates qBittorrent's web interface on a free port. The sample settings contain this port. */
export async function startQbittorrentPage() {
    const server = createServer((_request, response) => {
        response.writeHead(200, { "Content-Type": "text/html; charset=utf-8" }).end(PAGE)
    })
    // Port 0 lets the system choose, so the number can be read only once the server listens.
    server.listen(0, "127.0.0.1")
    await once(server, "listening")
    return {
        port: (server.address() as AddressInfo).port,
        close() {
            // This only stops new connections. The next call ends those still in use.
            server.close()
            server.closeAllConnections()
        },
    }
}
