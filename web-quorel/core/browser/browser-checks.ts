export function isMobile(): boolean {
    return /iPhone|iPad|iPod|Android/.test(navigator.userAgent) || isTouchSafari()
}

/** True on Apple's tablets, which identify themselves as desktop computers but have a touch screen. */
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
