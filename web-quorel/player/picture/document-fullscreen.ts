/** Names that browsers use in the fullscreen API: the standard names first, then those of older browsers. */
const DIALECTS = [
    {
        element: "fullscreenElement",
        request: "requestFullscreen",
        exit: "exitFullscreen",
        change: "fullscreenchange",
    },
    {
        element: "webkitFullscreenElement",
        request: "webkitRequestFullscreen",
        exit: "webkitExitFullscreen",
        change: "webkitfullscreenchange",
    },
    {
        element: "mozFullScreenElement",
        request: "mozRequestFullScreen",
        exit: "mozCancelFullScreen",
        change: "mozfullscreenchange",
    },
    {
        element: "msFullscreenElement",
        request: "msRequestFullscreen",
        exit: "msExitFullscreen",
        change: "msfullscreenchange",
    },
] as const

export const FULLSCREEN_CHANGE_EVENTS = DIALECTS.map(({ change }) => change)

/** Returns the element that is in full screen. Nothing outside it is visible. */
export function findFullscreenElement(): HTMLElement | undefined {
    return DIALECTS.map(({ element }) => Reflect.get(document, element)).find(Boolean)
}

export function isDocumentFullscreen(): boolean {
    return findFullscreenElement() !== undefined
}

/** False on iPhones, which only show video elements in full screen, without the page's subtitles and controls. */
export function canShowFullscreen(container: HTMLElement): boolean {
    return DIALECTS.some(({ request }) => typeof Reflect.get(container, request) === "function")
}

export async function requestFullscreen(container: HTMLElement): Promise<void> {
    await callFirst(
        container,
        DIALECTS.map(({ request }) => request),
    )
}

export async function exitDocumentFullscreen(): Promise<void> {
    await callFirst(
        document,
        DIALECTS.map(({ exit }) => exit),
    )
}

async function callFirst(target: object, names: string[]): Promise<void> {
    const name = names.find((each) => typeof Reflect.get(target, each) === "function")
    if (!name) throw new Error("The browser doesn't support full screen")
    await Reflect.get(target, name).call(target)
}
