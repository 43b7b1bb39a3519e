import Bonjour, { type Service } from "bonjour-service"
import type { CastDevice } from "../../src/cast/cast-types"

const DEFAULT_PORT = 8009

interface Listeners {
    found(device: CastDevice): void
    failed(error: Error): void
}

/** Searches the local network for cast devices. Returns a function that ends the search. */
export function discoverCastDevices({ found, failed }: Listeners): () => void {
    const bonjour = new Bonjour({}, failed)
    // bonjour-service doesn't listen to this event, so Node would treat an error as an uncaught exception.
    Reflect.get(bonjour, "server").mdns.on("error", failed)
    bonjour.find({ type: "googlecast" }, (service) => {
        const device = describe(service)
        if (device) found(device)
    })
    return () => bonjour.destroy()
}

function describe({ addresses, fqdn, host, port, txt }: Service): CastDevice | undefined {
    const address = addresses?.[0]
    if (!address) return
    const id = fqdn || host
    return { id, name: txt?.fn || id, host: address, port: port || DEFAULT_PORT }
}
