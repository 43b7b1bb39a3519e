import { useEffect, useState } from "react"
import type { AnilistViewer } from "@/core/records/server-status"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"

const AVATAR_PATH = "/file/anilistcdn/user/avatar/"

/**
 * Returns the URL of the user's avatar: the still image first, then the animated one, if it exists and the user doesn't
 * prefer reduced motion.
 */
export function useAnimatedAvatar(avatar: AnilistViewer["avatar"]): string | undefined {
    const still = avatar?.medium || avatar?.large || undefined
    const candidate = getAnimatedAvatarUrl(avatar?.large || avatar?.medium)
    const prefersStill = useReducedMotion()
    const [loaded, setLoaded] = useState<string>()

    useEffect(() => {
        if (!candidate) return
        const picture = new Image()
        picture.onload = () => setLoaded(candidate)
        picture.src = candidate
        return () => {
            picture.onload = null
        }
    }, [candidate])

    return candidate && candidate === loaded && !prefersStill ? candidate : still
}

/**
 * Guesses the URL of the animated avatar. AniList stores it next to the still image, but its API usually returns the
 * still one.
 */
export function getAnimatedAvatarUrl(address: string | null | undefined): string | undefined {
    if (!address || address.endsWith(".gif") || !URL.canParse(address)) return undefined
    const url = new URL(address)
    const isAnilist = url.hostname === "anilist.co" || url.hostname.endsWith(".anilist.co")
    if (!isAnilist || !url.pathname.includes(AVATAR_PATH)) return undefined

    const path = url.pathname.replace("/medium/", "/large/").replace(/\.(jpe?g|png|webp)$/i, ".gif")
    if (path === url.pathname) return undefined
    url.pathname = path
    return url.href
}
