import { once } from "node:events"
import { createServer } from "node:net"

const USUAL_PORTS = [43210, 43212, 43213, 43214, 43215]

/**
 * Returns a free port on which a browser on this machine can open the client. Each application that runs without a
 * window needs its own port.
 */
export async function findPagePort(ports = USUAL_PORTS): Promise<number> {
    for (const port of ports) if (await isFree(port)) return port
    throw new Error(`The ports ${ports.join(", ")} are taken. Choose another one in DESKTOP_PAGE_PORT.`)
}

async function isFree(port: number): Promise<boolean> {
    const server = createServer().listen(port, "127.0.0.1")
    try {
        await once(server, "listening")
        return true
    } catch {
        return false
    } finally {
        server.close()
    }
}
