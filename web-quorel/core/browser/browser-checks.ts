export function isMobile(): boolean {
    return /iPhone|iPad|iPod|Android/.test(navigator.userAgent) || isTouchSafari()
}

/** Apple's tablets name themselves like its desktop computers, which have no touch screen. */
function isTouchSafari(): boolean {
    return isSafari() && navigator.maxTouchPoints > 1
}

export function isSafari(): boolean {
    return navigator.vendor.includes("Apple") && !navigator.userAgent.includes("Tizen")
}

/** Also true of every engine that names itself so, the desktop application's included. */
export function isChrome(): boolean {
    return navigator.userAgent.includes("Chrome")
}
