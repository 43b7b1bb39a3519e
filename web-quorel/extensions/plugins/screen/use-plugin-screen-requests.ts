/*
 * Handles what plugins ask of the page: navigation, reloads, clipboard writes and the marketplace
 * URL. Each listener acts only if the ref says that this is the main tab, so several open tabs
 * don't all respond. While plugins are suspended, navigation needs a fresh tray click and reloads
 * are ignored.
 */
import { invalidate } from "@/core/api/success-steps"
import { copyToClipboard } from "@/core/browser/clipboard"
import { useRouter } from "@/core/navigation/router"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { marketplaceUrlAtom } from "../../marketplace/marketplace-url"
import {
    usePluginDOMClipboardWriteListener,
    usePluginMarketplaceGetURLListener,
    usePluginMarketplaceGetURLResultEvent,
    usePluginMarketplaceSetURLListener,
    usePluginScreenNavigateToListener,
    usePluginScreenReloadListener,
} from "../events/screen-events"
import { takeTrayClick } from "./tray-clicks"
import { usePluginsSuspended } from "./use-plugins-suspended"

const ALLOWED_PATH_STARTS = [
    "/entry",
    "/lists",
    "/search",
    "/manga",
    "/settings",
    "/auto-downloader",
    "/debrid",
    "/torrent-list",
    "/schedule",
    "/extensions",
    "/sync",
    "/discover",
    "/scan-summaries",
    "/webview",
    "/torrent-client",
]

/**
 * Returns the URL if plugins may open it. Checks the resolved path, because "/entry/../auth/callback" starts like an
 * allowed path.
 */
function resolveAllowed(path: string): string | undefined {
    // "//host/x" starts with a slash too but resolves to another origin, hence the comparison
    // below. An invalid URL gives null, which fails that comparison as well.
    const address = path.startsWith("/") ? URL.parse(path, window.location.origin) : null
    if (address?.origin !== window.location.origin) return undefined
    const { pathname, search, hash } = address
    return ALLOWED_PATH_STARTS.some((start) => pathname.startsWith(start)) ? pathname + search + hash : undefined
}

const refetchMarketplace = invalidate("EXTENSIONS", "GetMarketplaceExtensions")

/** Handles plugins' requests that concern the whole page. Only the main tab responds. */
export function usePluginScreenRequests(): void {
    const { push, refresh } = useRouter()
    const { sendMarketplaceGetURLResultEvent } = usePluginMarketplaceGetURLResultEvent()
    const isMainTab = useIsMainTabRef()
    const arePluginsSuspended = usePluginsSuspended()

    usePluginScreenNavigateToListener(({ path }, extensionId) => {
        const address = resolveAllowed(path)
        // The click is checked last because takeTrayClick uses it up. A refused path, or a tab
        // that isn't the main one, leaves it available.
        if (isMainTab.current && address && (!arePluginsSuspended || takeTrayClick(extensionId))) push(address)
    }, "")

    usePluginScreenReloadListener(() => {
        if (isMainTab.current && !arePluginsSuspended) refresh()
    }, "")

    usePluginDOMClipboardWriteListener(({ text }) => {
        // The empty handler keeps a failed copy from becoming an unhandled rejection. The plugin
        // gets no answer either way.
        if (isMainTab.current) copyToClipboard(text).catch(() => {})
    }, "")

    usePluginMarketplaceGetURLListener(({ requestId }, extensionId) => {
        if (!isMainTab.current) return
        sendMarketplaceGetURLResultEvent({ requestId, url: appStore.get(marketplaceUrlAtom) }, extensionId)
    }, "")

    usePluginMarketplaceSetURLListener(({ url }) => {
        if (!isMainTab.current) return
        // Stored before the refetch, so that the new URL is already in place when that starts.
        appStore.set(marketplaceUrlAtom, url)
        refetchMarketplace(undefined, undefined)
    }, "")
}
