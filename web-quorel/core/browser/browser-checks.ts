export function isMobile(): boolean {
    return /iPhone|iPad|iPod|Android/.test(navigator.userAgent) || isTouchSafari()
}

/** Detects iPads, which identify themselves as Macs. Macs have no touch screen. */
function isTouchSafari(): boolean {
    return isSafari() && navigator.maxTouchPoints > 1
}

export function isSafari(): boolean {
    return navigator.vendor.includes("Apple") && !navigator.userAgent.includes("Tizen")
}

/** Also true in other Chromium-based browsers and in the desktop application. */
export function isChrome(): boolean {
    return navigator.userAgent.includes("Chrome")
}
