import { Link } from "@tanstack/react-router"
import { useAtomValue } from "jotai"
import { type ComponentProps, useImperativeHandle, useRef } from "react"
import { parseAddress } from "@/core/navigation/search-text"
import {
    getRouterPreloadDelay,
    getRouterPreloadSetting,
    navigationPreloadModeAtom,
    resolveNavigationPreloadMode,
} from "@/core/state/navigation-preload"
import { useIsSimulatedUser } from "@/core/state/server-status"
import { cn } from "@/ui/foundation/class-names"
import { useEntryWarmUp } from "@/ui/navigation/use-entry-warm-up"

const OUTSIDE_ADDRESS = /^(http|mailto)/

export type AppLinkProps = ComponentProps<"a"> & {
    /** Whether to scroll to the top of the new page. Defaults to true. */
    resetScroll?: boolean
    /** Whether to preload the entry even if many others have just been preloaded, instead of queuing it. */
    bypassEntryPreloadBudget?: boolean
    /** Whether to also preload the entry when the link comes near the viewport. */
    warmEntryOnViewport?: boolean
}

/** A link to one of the client's own pages or to an external URL. */
export function AppLink({
    href,
    className,
    resetScroll,
    bypassEntryPreloadBudget,
    warmEntryOnViewport,
    ...rest
}: AppLinkProps) {
    const classes = cn("cursor-pointer", className)
    if (!href || OUTSIDE_ADDRESS.test(href)) return <a {...rest} href={href} className={classes} />
    return (
        <PageLink
            {...rest}
            href={href}
            className={classes}
            resetScroll={resetScroll}
            bypassEntryPreloadBudget={bypassEntryPreloadBudget}
            warmEntryOnViewport={warmEntryOnViewport}
        />
    )
}

function PageLink({
    href,
    resetScroll = true,
    bypassEntryPreloadBudget = false,
    warmEntryOnViewport = false,
    ref,
    onMouseEnter,
    onMouseLeave,
    onFocus,
    onTouchStart,
    onMouseDown,
    ...rest
}: AppLinkProps & { href: string }) {
    const link = useRef<HTMLAnchorElement>(null)
    useImperativeHandle(ref, () => link.current as HTMLAnchorElement, [])

    const mode = resolveNavigationPreloadMode(useAtomValue(navigationPreloadModeAtom), useIsSimulatedUser())
    const warmUp = useEntryWarmUp(link, href, {
        mode,
        bypassBudget: bypassEntryPreloadBudget,
        nearView: warmEntryOnViewport,
    })
    const { path, search, hash } = parseAddress(href)

    return (
        <Link
            to={path || "."}
            search={search}
            hash={hash}
            preload={getRouterPreloadSetting(mode)}
            preloadDelay={getRouterPreloadDelay(mode)}
            resetScroll={resetScroll}
            {...rest}
            ref={link}
            onMouseEnter={inTurn(warmUp.hover, onMouseEnter)}
            onMouseLeave={inTurn(warmUp.leave, onMouseLeave)}
            onFocus={inTurn(warmUp.focus, onFocus)}
            onTouchStart={inTurn(warmUp.touch, onTouchStart)}
            onMouseDown={inTurn(warmUp.press, onMouseDown)}
        />
    )
}

function inTurn<Event>(own: () => void, callers: ((event: Event) => void) | undefined) {
    return (event: Event) => {
        own()
        callers?.(event)
    }
}
