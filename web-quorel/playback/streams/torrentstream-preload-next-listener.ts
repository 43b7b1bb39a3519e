import { useTorrentstreamPreloadNextListener } from "./use-torrentstream-preload-next-listener"

export function TorrentstreamPreloadNextListener(): null {
    useTorrentstreamPreloadNextListener()
    return null
}
